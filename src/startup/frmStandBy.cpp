#include "frmStandBy.h"

#include "AccessCheck.h"
#include "Banner.h"
#include "platform/look/Theme.h"
#include "platform/messages/Messages.h"
#include "ui_frmStandBy.h"

#include <QApplication>

namespace {

// Covers all that a window shows, since the desktop may move or shrink the lock, or raise another window over it
std::unique_ptr<QWidget> DrawCurtain(QWidget *window)
{
    auto curtain = std::make_unique<QWidget>(window);
    curtain->setObjectName(u"fraCurtain"_s);
    curtain->setAutoFillBackground(true);
    curtain->setPalette(Color::Accent);
    curtain->resize(QWIDGETSIZE_MAX, QWIDGETSIZE_MAX);
    curtain->show();
    return curtain;
}

}

frmStandBy::frmStandBy(Station &station, QWidget *parent)
    : AccessWindow(station, parent), m_ui(std::make_unique<Ui::frmStandBy>())
{
    m_ui->setupUi(this);
    m_ui->layMiddle->addWidget(new Banner(u"Nursing Station"_s, this), 1, 1);
    m_ui->lblStation->setText(u"%1, used by %2"_s.arg(station.name, station.user.employeename));
    // Without a frame nobody can make it smaller, to read the ward's list behind it
    setWindowFlag(Qt::FramelessWindowHint);
    setWindowState(Qt::WindowMaximized);
    for (QWidget *window : QApplication::topLevelWidgets()) {
        if (window != this && window->isVisible())
            m_curtains.push_back(DrawCurtain(window));
    }
    On(m_ui->cmdUnlock, &QPushButton::clicked, [this] { TryUnlock(); });
}

frmStandBy::~frmStandBy() = default;

// The desktop's own menu can still restore or minimise the lock, which then fills the screen again
void frmStandBy::changeEvent(QEvent *event)
{
    AccessWindow::changeEvent(event);
    const bool isWhole = windowState().testFlag(Qt::WindowMaximized) && !windowState().testFlag(Qt::WindowMinimized);
    if (event->type() == QEvent::WindowStateChange && !isWhole)
        QTimer::singleShot(0, this, [this] { setWindowState(Qt::WindowMaximized); });
}

void frmStandBy::TryUnlock()
{
    const QString userId = m_ui->txtUserID->text();
    const QString accessCode = m_ui->txtAccessCode->text();
    m_ui->txtAccessCode->clear();
    m_ui->txtAccessCode->setFocus();

    Answer(userId, [this, userId, accessCode] {
        const auto user = LogIn(m_station.database, userId, accessCode);
        if (user)
            Unlock(*user, accessCode);
        else
            Tell(this, loginRefusedText, Icon::Warning);
        return user.has_value();
    });
}

void frmStandBy::Unlock(const CurrentUser &user, const QString &accessCode)
{
    const bool mayStay = MayActForDepartment(m_station, user, accessCode);
    if (!mayStay) {
        const bool leaves = Ask(this,
                                UnauthorizedText(m_station)
                                    + u"\n\nDo you want to leave this station? Entries that were not saved and "
                                      "orders that were not sent yet will be lost."_s,
                                Answer::No);
        if (!leaves)
            return;
    }
    m_curtains.clear();
    // Some steps go by the last signature, such as an SMS to a doctor, and that must not be another user's
    if (m_station.lastActingUser != user.EmployeeCode)
        m_station.lastActingUser.clear();
    m_station.user = user;    // also of the next station that is chosen
    done(mayStay ? Unlocked : LeaveStation);
}
