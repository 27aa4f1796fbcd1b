#pragma once

#include "Fluids.h"
#include "data/Patient.h"
#include "nursing/record/RecordBoxes.h"
#include "window/Window.h"

namespace Ui {
class frmFluid;
}
class MomentBoxes;

// What a patient took in and put out on one date
class frmFluid : public Window
{
    Q_OBJECT

public:
    frmFluid(Station &station, const Patient &patient, QWidget *parent);
    ~frmFluid() override;

protected:
    bool focusNextPrevChild(bool next) override;
    QWidget *FindBoxFor(QChar sign) override;

private:
    bool HasEntries() const override;    // in any column, since each is saved by itself
    void LayOutRows();
    void LayOutColumn(int column);
    void ShowDay(const FluidDay &day, bool isLoaded);
    QDateTime TimeOnSheet() const;
    int RunningColumn(const QDate &date) const;
    void LoadShiftEntries();
    int FilledRows(int column) const;
    int NextColumn(int saved) const;
    void GoToNextAmount(int saved = -1);
    QLineEdit *AmountBox(const FluidRow &row, int column) const;
    bool ConfirmTotals(int column);
    bool ConfirmEarlierDay(const QDate &date, int column);
    bool ConfirmComingShift(const QDate &date, int column);
    void Save(int column);
    void PrintDay();
    void Print(const QList<FluidDay> &days);

    const std::unique_ptr<Ui::frmFluid> m_ui;
    const Patient m_patient;
    MomentBoxes *m_day;
    std::array<RecordBoxes, FluidColumnCount> m_columns;
    QList<QPushButton *> m_saveButtons;
    int m_running = 0;    // the column that is being filled; -1 on an earlier day
};
