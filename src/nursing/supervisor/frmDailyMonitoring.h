#pragma once

#include "Tally.h"
#include "dialogs/EntryLines.h"
#include "nursing/record/RecordBoxes.h"
#include "window/Window.h"

namespace Ui {
class frmDailyMonitoring;
}

// The nurse supervisors' tally of one date
class frmDailyMonitoring : public Window
{
    Q_OBJECT

public:
    frmDailyMonitoring(Station &station, QWidget *parent);
    ~frmDailyMonitoring() override;

private:
    void ShowTally(const Tally &tally);
    void LoadDailyMonitoring();
    void GoToNextShift();
    Tally Entered() const;
    void Save(const std::function<void(const Tally &stored)> &then);
    void SaveAndPrint();
    void Reset();

    const std::unique_ptr<Ui::frmDailyMonitoring> m_ui;
    EntryLines<TallyLine> m_lines{m_station};
    RecordBoxes m_supervisors;
    Tally m_loaded;
};
