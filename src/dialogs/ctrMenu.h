#pragma once

#include "platform/messages/Refusal.h"
#include "window/Window.h"

#include <QFrame>

class QPushButton;
class QVBoxLayout;

// The buttons of the side menu. The hospital numbers them: PostCharge is cmdMenu_0.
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

// Something that the nurse can do for the open patient, with its button in the side menu and its function keys
struct ChartCommand {
    using Check = std::function<std::optional<Refusal>()>;

    std::optional<MenuButton> button = {};    // without one only the keys reach the command
    QString caption = {};
    QList<int> keys = {};
    QList<Check> checks = {};    // made in this order before "run"; the first refusal is told, and nothing runs
    std::function<void()> run;
    bool isOffered = true;    // whether the button is shown, by the hospital's settings
};

// The chart's side menu
class ctrMenu : public Guarded<QFrame>
{
    Q_OBJECT

public:
    ctrMenu(Station &station, QWidget *parent);

    void Add(const ChartCommand &command);
    void BeginGroup();    // the buttons added next stand together
    void AddGap();        // the buttons added next stand at the bottom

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
