#include "frmLogin.h"

#include "AccessCheck.h"
#include "Banner.h"
#include "ui_frmLogin.h"

frmLogin::frmLogin(Station &station) : AccessWindow(station, nullptr), m_ui(std::make_unique<Ui::frmLogin>())
{
    m_ui->setupUi(this);
    layout()->setMenuBar(new Banner(u"Nursing Station"_s, this));
    On(m_ui->cmdLogin, &QPushButton::clicked, [this] { TryLogin(); });
    SetButtons(m_ui->cmdLogin, m_ui->cmdCancel);
}

frmLogin::~frmLogin() = default;

void frmLogin::TryLogin()
{
    const QString accessCode = m_ui->txtAccessCode->text();
    m_ui->txtAccessCode->clear();
    m_ui->txtAccessCode->setFocus();

    const QString userId = m_ui->txtUserID->text();
    m_ui->lblRefusal->clear();
    Answer(userId, [this, userId, accessCode] {
        const auto user = LogIn(m_station.database, userId, accessCode);
        if (!user) {
            m_ui->lblRefusal->setText(loginRefusedText);
            return false;
        }
        m_station.user = *user;
        accept();
        return true;
    });
}
