#include "frmStandBy.h"

#include "AccessCheck.h"
#include "Banner.h"
#include "platform/Messages.h"
#include "ui_frmStandBy.h"

frmStandBy::frmStandBy(Station &station, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmStandBy>())
{
    m_ui->setupUi(this);
    m_ui->layMiddle->addWidget(new Banner(u"Nursing Station"_s, this), 1, 1);
    m_ui->lblStation->setText(u"%1, used by %2"_s.arg(station.name, station.user.employeename));
    // Nobody reads the ward's list behind it, nor makes it smaller to do so
    setWindowFlag(Qt::FramelessWindowHint);
    setWindowState(Qt::WindowMaximized);
    On(m_ui->cmdUnlock, &QPushButton::clicked, [this] { Unlock(); });
}

frmStandBy::~frmStandBy() = default;

void frmStandBy::Unlock()
{
    const QString userId = m_ui->txtUserID->text();
    const QString accessCode = m_ui->txtAccessCode->text();
    m_ui->txtAccessCode->clear();
    m_ui->txtAccessCode->setFocus();

    const auto user = LogIn(m_station.database, userId, accessCode);
    if (!user)
        return Tell(this, loginRefusedText, Icon::Warning);
    const bool mayStay = CheckDepartmentAccess(m_station, userId, accessCode).has_value();
    if (!mayStay) {
        const bool leaves = Ask(this,
                                UnauthorizedText(m_station)
                                    + u"\n\nDo you want to leave this station? "
                                      "Orders that were not sent yet will be lost."_s);
        if (!leaves)
            return;
    }
    m_station.user = *user;    // also of the next station that is chosen
    done(mayStay ? Unlocked : LeaveStation);
}
