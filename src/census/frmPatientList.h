#pragma once

#include "data/Rights.h"
#include "platform/database/Result.h"
#include "platform/messages/Messages.h"
#include "startup/IdleLock.h"
#include "window/Window.h"

namespace Ui {
class frmPatientList;
}
class AlertBar;
struct ReportCommand;

// The station's main window: who lies in the ward, what state they are in, and what calls for a nurse.
class frmPatientList : public Guarded<QMainWindow>
{
    Q_OBJECT

public:
    explicit frmPatientList(Station &station, int secondsToLock = IdleLock::usualSeconds);
    ~frmPatientList() override;

Q_SIGNALS:
    void Closed();

protected:
    void closeEvent(QCloseEvent *event) override;
    void Refresh() override;

private:
    void SetUpList();
    void SetUpSideList();
    void SetUpMenus();
    void SetUpSearch();

    void PickPatient(const QString &admission);
    void Search();
    void ClearSearch();
    void LoadPatientList();
    void PatientList_ColorCoding(const Result &patients);
    void PaintPrecautions();
    void LoadSideList();
    void ShowRecord(int row);

    void OpenPatient(const Row &patient);
    void OpenMenu(const Row &patient, const QPoint &position);
    bool RefuseDuringTransfer(const QString &admission);    // true when it has refused
    bool MayLock() const;
    void Lock();

    void RunMenuReport(const ReportCommand &command);
    void OpenWithRight(NurseRight right, const QString &refusal, const std::function<void()> &open);

    const std::unique_ptr<Ui::frmPatientList> m_ui;
    AlertBar *const m_alerts;
    QLabel *const m_userLabel;
    IdleLock m_idle;
    QString m_picked;               // the admission last clicked, opened, found or reached by key
    bool m_isSearchOpen = false;    // the nurse is in a search box, or has typed a text, and has not searched yet
};
