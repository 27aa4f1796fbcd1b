#pragma once

#include "ChartOutcome.h"
#include "ChartTabs.h"

class ChartMenu;
class PrecautionSigns;
namespace Ui {
class frmFinal;
}

// The chart: one patient, open and safe to act on. Its pages and every window over it get the patient from here.
class frmFinal : public Window
{
    Q_OBJECT

public:
    frmFinal(Station &station, const Patient &patient, QWidget *parent)
        : frmFinal(station, patient, ChartTabs(station.settings), parent)
    {
    }
    frmFinal(Station &station, const Patient &patient, const QList<ChartTab> &tabs, QWidget *parent);
    ~frmFinal() override;

    void reject() override;    // Escape, the title bar, or the program closing

    void FollowUser(bool isAnother);    // after the station was unlocked, by the same user or another

protected:
    void showEvent(QShowEvent *event) override;
    void keyPressEvent(QKeyEvent *event) override;
    void Refresh() override;

private:
    void ShowUser();
    void FitSmallScreen();
    void OpenOnceSeen();
    void Open();
    void Leave(ChartOutcome outcome);

    bool LoadPatient();
    void ShowPatient();

    using Sign = std::function<void()>;    // reads and shows one
    QList<Sign> Signs();
    void ShowSigns(
        const QString &saved = {}, const std::function<void(double share)> &advance = [](double) {});
    bool TryToRead(const std::function<void()> &read, const QString &saved);
    void FollowSigns();
    void FollowDiet();
    void ShowProblem();
    void ShowBalance();

    const std::unique_ptr<Ui::frmFinal> m_ui;
    Patient m_patient;
    PrecautionSigns *const m_signs;
    ChartPages *const m_pages;
    ChartMenu *m_menu = nullptr;
    bool m_isOpen = false;
    bool m_areSignsRead = true;
};

// Opens the chart of a patient who has just been read, and says where the nurse goes from there
ChartOutcome OpenChart(Station &station, const Patient &patient, QWidget *parent);
