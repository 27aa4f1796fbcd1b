#include "ctrMenu.h"

#include "platform/look/Theme.h"

#include <QPushButton>
#include <QVBoxLayout>

ctrMenu::ctrMenu(Station &station, QWidget *parent) : Guarded<QFrame>(station, parent), m_layout(new QVBoxLayout(this))
{
    m_layout->setContentsMargins(0, 0, 0, 0);
    m_layout->setSpacing(10);
    BeginGroup();
}

void ctrMenu::Add(const ChartCommand &command)
{
    m_commands.append(command);
    if (command.button)
        AddButton(command);
}

void ctrMenu::BeginGroup()
{
    m_group = new QVBoxLayout;
    m_group->setSpacing(2);
    m_layout->addLayout(m_group);
}

void ctrMenu::AddGap()
{
    m_layout->addStretch();
    BeginGroup();
}

void ctrMenu::AddButton(const ChartCommand &command)
{
    auto *button = new QPushButton(command.caption, this);
    button->setObjectName(u"cmdMenu_%1"_s.arg(int(*command.button)));
    SetRole(button, Role::Menu);
    button->setVisible(command.isOffered);
    if (!command.keys.isEmpty())
        button->setToolTip(QKeySequence(command.keys.first()).toString(QKeySequence::NativeText));
    m_group->addWidget(button);
    On(button, &QPushButton::clicked, [this, command] { Run(command); });
}

QPushButton *ctrMenu::Button(MenuButton button) const
{
    return findChild<QPushButton *>(u"cmdMenu_%1"_s.arg(int(button)));
}

bool ctrMenu::Press(int key)
{
    for (const ChartCommand &command : m_commands) {
        if (!command.keys.contains(key))
            continue;
        if (!command.button || Button(*command.button)->isEnabled())
            Attempt([&] { Run(command); });
        return true;
    }
    return false;
}

void ctrMenu::Run(const ChartCommand &command)
{
    for (const ChartCommand::Check &check : command.checks) {
        if (TellIfRefused(this, check()))
            return;
    }
    command.run();
}
