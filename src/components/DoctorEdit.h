#pragma once

#include "data/Patient.h"
#include "platform/text/Literals.h"

#include <QWidget>

#include <functional>

class QLineEdit;
class QToolButton;
struct Station;

// A doctor's code with the name beside it. It searches by itself: Enter looks up what was typed, and its button opens
// the list. While it is empty, Enter only moves on: if it opened the list, a second Enter would pick the first doctor.
// Typing another code takes the name away, and typing another name the code; Escape brings the doctor back.
class DoctorEdit : public QWidget
{
    Q_OBJECT

public:
    struct Rules {
        bool upperCases = true;
        bool isChecked = false;         // it also searches when it is left, and tells of a code that it does not find
        bool takesUnlisted = false;     // under the code "0" the name is free text
        bool searchesByName = false;    // the name can be typed, and has the focus first
        bool showsMiddleName = false;
        QString unknownCode = u"Doctor code does not exist."_s;
        QString missingName = u"Please provide the name of the requesting doctor."_s;
    };

    explicit DoctorEdit(QWidget *parent = nullptr);

    // Before anything else
    void SetUp(Station &station, const Rules &rules);

    // The doctor shown; while what was typed was not looked up, it lacks the name or the code
    Doctor Value() const;
    void SetValue(const Doctor &doctor);
    // Looks the code up without a list; false when the hospital does not know it
    bool Propose(const QString &code);
    // Before a save that may go on without a doctor of the hospital: looks up what was typed, and opens the list for
    // the beginning of a name. Nothing when the nurse picks nobody there. A doctor without a code is unknown to the
    // hospital, and has the name as it was typed.
    std::optional<Doctor> LookUp();
    void SetReadOnly(bool on);

    // Before a save: looks up what was typed. True when the box is empty or holds a doctor; otherwise it has the focus.
    [[nodiscard]] bool Resolve();

Q_SIGNALS:
    void Changed();    // by a key or a search: it shows another doctor, or none

protected:
    bool eventFilter(QObject *box, QEvent *event) override;

private:
    bool IsEmpty() const;
    bool IsUnlisted() const;
    bool HasDoctor() const;
    QString Key() const;
    bool Search(const QString &key);
    bool HandleKey(int key);
    void ResolveAfterClick();
    void OpenOrLockName();
    bool Attempt(const std::function<bool()> &action);

    QLineEdit *const m_code;
    QLineEdit *const m_name;
    QToolButton *const m_search;
    Station *m_station = nullptr;
    Rules m_rules;
    Doctor m_found;    // the last that it held
};
