#include "frmMessage.h"

#include "platform/keys/TypedOn.h"
#include "platform/look/Icons.h"
#include "platform/look/Theme.h"
#include "ui_frmMessage.h"

frmMessage::frmMessage(Station &station, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmMessage>())
{
    m_ui->setupUi(this);
    setWindowFlag(Qt::WindowCloseButtonHint, false);
    QPalette colors = palette();
    colors.setColor(QPalette::Window, Color::Notice);
    setPalette(colors);
    m_ui->Image1->setPixmap(RoundIcon(u'!', Color::Warning).pixmap(48));
    IgnoreTypedOn(*this);
    On(m_ui->cmdOption_0, &QPushButton::clicked, [this] { done(Accepted); });
    On(m_ui->cmdOption_1, &QPushButton::clicked, [this] { done(Rejected); });
}

frmMessage::~frmMessage() = default;

void frmMessage::MakeNotice(const QString &text)
{
    m_ui->lblMessage->setText(text);
    m_ui->lblMessage->setAlignment(Qt::AlignCenter);
    SetRole(m_ui->lblMessage, Role::Danger);
    m_ui->cmdOption_0->hide();
    m_ui->cmdOption_1->setText(u"OK"_s);
    m_ui->cmdOption_1->setDefault(true);
    m_ui->cmdOption_1->setFocus();
}

void ShowImportantNotice(Station &station, QWidget *parent, const QString &text)
{
    frmMessage notice(station, parent);
    notice.MakeNotice(text);
    notice.exec();
}

bool AskToSendOrders(Station &station, QWidget *parent)
{
    return frmMessage(station, parent).exec() == QDialog::Accepted;
}
