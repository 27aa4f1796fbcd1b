#pragma once

#include "components/PatientSearch.h"
#include "data/Window.h"
#include "platform/Messages.h"
#include "platform/Result.h"
#include "startup/IdleLock.h"

namespace Ui { class frmPatientList; }
class AlertBar;

// The station's main window: who lies in the ward, what state they are in, and what calls for a nurse.
class frmPatientList : public Guarded<QMainWindow>
{
    Q_OBJECT

public:
    explicit frmPatientList(Station &station);
    ~frmPatientList() override;

Q_SIGNALS:
    void Closed();

protected:
    void closeEvent(QCloseEvent *event) override;
    void Refresh() override;

private:
    void SetUpMenus();
    void SetUpSearch();
    void ShowLegend();

    void LoadPatientList();
    void PatientList_ColorCoding();
    void LoadSideList();
    void ShowRecord(int row);

    void OpenPatient(const Row &patient);
    void OpenMenu(const Row &patient, const QPoint &position);
    bool IsBarredByTransfer(const QString &admission);
    bool MayLock() const;
    void Lock();

    template <typename Window, typename... Arguments>
    void OpenWindow(Arguments... arguments)
    {
        Window window(m_station, arguments..., this);
        RunModal(window);
    }

    // A window about one patient of the list
    template <typename Window>
    void OpenFor(const QString &admission)
    {
        if (const auto patient = FindPatient(m_station, admission))
            OpenWindow<Window>(*patient);
        else
            Tell(this, u"The admission %1 was not found."_s.arg(admission), Icon::Warning);
    }

    void OpenWithRight(const QString &right, const QString &refusal, const std::function<void()> &open);

    const std::unique_ptr<Ui::frmPatientList> m_ui;
    AlertBar *const m_alerts;
    QLabel *const m_userLabel;
    IdleLock m_idle;
    bool m_isSearchOpen = false;    // a search text that was typed and not searched yet
};
