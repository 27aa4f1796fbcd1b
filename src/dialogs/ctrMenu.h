#pragma once

#include "platform/messages/Refusal.h"
#include "window/Window.h"

#include <QFrame>

class QPushButton;
class QVBoxLayout;

// The N of cmdMenu_N
enum class MenuButton {
    PostCharge,
    CashAssessment,
    Pharmacy,
    CentralSupplies,
    AdministeredMedicines,
    StopMedicines,
    DischargeOrder,
    WeightHeight,
    AdmittingDiagnosis,
    RoomTransfer,
    ClinicalAssessment,
    NewDiet,
    PatientList,
    ExitStation,
    HemoNotice,
    LevelOfCare = 16,
    CodeBlueLog,
    ReprintLabForm,
    PathologyExam,
};

// Something the nurse can do for the open patient. Its button in the side menu and its function key are the same.
struct ChartCommand {
    using Check = std::function<std::optional<Refusal>()>;

    std::optional<MenuButton> button = {};    // without one only the keys reach the command
    QString caption = {};
    QList<int> keys = {};
    QList<Check> checks = {};    // in this order; the first refusal is told and ends it
    std::function<void()> run;
    bool isOffered = true;    // by the hospital's settings
};

// The chart's side menu
class ctrMenu : public Guarded<QFrame>
{
    Q_OBJECT

public:
    ctrMenu(Station &station, QWidget *parent);

    void Add(const ChartCommand &command);
    void BeginGroup();    // what follows belongs together
    void AddGap();        // what follows stands apart, at the bottom

    QPushButton *Button(MenuButton button) const;

    // Runs the command of that key; false when it has none
    bool Press(int key);

private:
    void AddButton(const ChartCommand &command);
    void Run(const ChartCommand &command);

    QVBoxLayout *const m_layout;
    QVBoxLayout *m_group = nullptr;
    QList<ChartCommand> m_commands;
};
