#pragma once

#include "ResultDepartment.h"
#include "window/Window.h"

class ElidedLabel;
class ListGrid;
class QTextBrowser;

// One department's results of one admission. It has one selection: details, readings and buttons all follow it.
class ResultList : public Guarded<QWidget>
{
    Q_OBJECT

public:
    // Keeps the reference to the patient, whom the page may read anew
    ResultList(Station &station, const Patient &patient, const ResultDepartment &department, QWidget *parent);

    const ResultDepartment &Department() const { return m_department; }
    bool IsLoaded() const { return m_state == State::Loaded; }
    void Load() { Load(m_department.keepsSelection); }
    void LoadWithoutSelection() { Load(false); }
    void MarkUnread() { m_state = State::Unread; }

protected:
    virtual void ReadMore() { }    // after the list
    virtual void EnableButtons();

    bool IsLoading() const { return m_state == State::Loading; }
    QString Admission() const { return m_patient.admission.trimmed(); }
    ResultViewing Viewing();
    ListGrid &List() const { return *m_list; }
    void AddBesideList(QWidget *widget);
    QPushButton *AddButton(const QString &name, const QString &caption);    // before Refresh

private:
    enum class State { Unread, Loading, Loaded };

    QWidget *MakeDetails();
    QLayout *MakeReadings();

    void Load(bool keepsSelection);
    void FormatRow(int row);
    int FindRow(const QString &key) const;
    void ShowSelected();
    void Run(const ResultDepartment::Button &button);

    const Patient &m_patient;
    const ResultDepartment m_department;
    ListGrid *const m_list;
    QBoxLayout *const m_middle;
    QBoxLayout *const m_buttonRow;
    QList<ElidedLabel *> m_details;
    QList<QTextBrowser *> m_readings;
    QList<QPushButton *> m_buttons;
    QPushButton *m_refresh = nullptr;
    State m_state = State::Unread;
    bool m_isNewPick = false;    // nothing has been shown since the nurse picked the row
};
