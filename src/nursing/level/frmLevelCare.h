#pragma once

#include "LevelOfCare.h"
#include "data/NurseShifts.h"
#include "data/Patient.h"
#include "window/Window.h"

#include <QButtonGroup>

namespace Ui {
class frmLevelCare;
}
class MomentBoxes;

// How much nursing a patient needs, from 1 to 4, for each date and shift
class frmLevelCare : public Window
{
    Q_OBJECT

public:
    frmLevelCare(Station &station, const Patient &patient, QWidget *parent);
    ~frmLevelCare() override;

private:
    void Close() override;
    QDateTime ProposeShift(const QDateTime &now);
    void LoadLevelHistory();
    LevelEntry Listed(int row) const;
    int RowOf(const LevelEntry &entry) const;
    void SetEditing(bool on);
    void RequireDayOfShift(const LevelEntry &entry);
    void Save();
    void Add(const LevelEntry &entry, const QString &userId);
    void Change(const LevelEntry &entry, const QString &userId);
    void ShowSaved(const LevelEntry &entry, const QString &userId);
    void Edit();
    void CancelEdit();
    void Delete();

    const std::unique_ptr<Ui::frmLevelCare> m_ui;
    const Patient m_patient;
    const QStringList m_shifts;
    ShiftOfDay m_running;    // as proposed
    MomentBoxes *m_day;
    QButtonGroup m_levels;    // an option has its level as its ID
    bool m_isEditing = false;
    LevelEntry m_edited;    // as it was listed
    QString m_clicks;       // every level chosen since the window opened, for the log
};
