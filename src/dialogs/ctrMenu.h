#pragma once

#include "data/Refusal.h"
#include "data/Window.h"

#include <QFrame>

class QPushButton;
class QVBoxLayout;

// Something the nurse can do for the open patient. Its button in the side menu and its function key are the same.
struct ChartCommand {
    using Check = std::function<std::optional<Refusal>()>;

    int button = -1;                   // the N of cmdMenu_N; without one only the keys reach the command
    QString caption = {};
    QList<int> keys = {};
    QList<Check> checks = {};          // in this order; the first refusal is told and ends it
    std::function<void()> run = {};    // nothing: there is no such window yet, and the button is hidden
    bool isOffered = true;             // by the hospital's settings
};

// The chart's side menu
class ctrMenu : public Guarded<QFrame>
{
    Q_OBJECT

public:
    ctrMenu(Station &station, QWidget *parent);

    // The ways out of the chart stand apart, at the bottom
    void SetCommands(const QList<ChartCommand> &commands, const QList<ChartCommand> &exits);

    QPushButton *Button(int button) const;

    // Runs the command of that key; false when it has none
    bool Press(int key);

private:
    void AddButton(const ChartCommand &command);
    void Run(const ChartCommand &command);

    QVBoxLayout *const m_layout;
    QList<ChartCommand> m_commands;
};
