#pragma once

#include "data/Patient.h"

#include <QWidget>

class QLabel;
class QLineEdit;

// A doctor's code with the name beside it. Typing another code takes the old name away; only a doctor who was
// found is a doctor. Enter or the button asks the window to search.
class DoctorEdit : public QWidget
{
    Q_OBJECT

public:
    explicit DoctorEdit(QWidget *parent = nullptr);

    // The doctor shown; while a typed code was not looked up, it has a code without a name
    Doctor Value() const;
    void SetValue(const Doctor &doctor);
    void SetReadOnly(bool on);

Q_SIGNALS:
    void SearchWanted(const QString &key);
    void Changed();

private:
    QLineEdit *const m_code;
    QLabel *const m_name;
    QWidget *const m_search;
};
