#include "ctrMenu.h"

#include <QPushButton>
#include <QVBoxLayout>

ctrMenu::ctrMenu(Station &station, QWidget *parent) : Guarded<QFrame>(station, parent), m_layout(new QVBoxLayout(this))
{
    m_layout->setContentsMargins(0, 0, 0, 0);
    m_layout->setSpacing(4);
}

void ctrMenu::SetCommands(const QList<ChartCommand> &commands, const QList<ChartCommand> &exits)
{
    m_commands = commands + exits;
    for (const ChartCommand &command : commands)
        AddButton(command);
    m_layout->addStretch();
    for (const ChartCommand &command : exits)
        AddButton(command);
}

void ctrMenu::AddButton(const ChartCommand &command)
{
    if (command.button < 0)
        return;
    auto *button = new QPushButton(command.caption, this);
    button->setObjectName(u"cmdMenu_%1"_s.arg(command.button));
    button->setAutoDefault(false);
    button->setVisible(command.run && command.isOffered);
    if (!command.keys.isEmpty())
        button->setToolTip(QKeySequence(command.keys.first()).toString(QKeySequence::NativeText));
    m_layout->addWidget(button);
    On(button, &QPushButton::clicked, [this, command] { Run(command); });
}

QPushButton *ctrMenu::Button(int button) const
{
    return findChild<QPushButton *>(u"cmdMenu_%1"_s.arg(button));
}

bool ctrMenu::Press(int key)
{
    for (const ChartCommand &command : m_commands) {
        const QPushButton *button = Button(command.button);
        if (!command.keys.contains(key))
            continue;
        if (command.run && (!button || button->isEnabled()))
            Attempt([&] { Run(command); });
        return true;
    }
    return false;
}

void ctrMenu::Run(const ChartCommand &command)
{
    for (const ChartCommand::Check &check : command.checks) {
        if (IsRefused(this, check()))
            return;
    }
    command.run();
}
