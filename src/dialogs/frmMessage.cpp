#include "frmMessage.h"

#include "ui_frmMessage.h"

frmMessage::frmMessage(Station &station, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmMessage>())
{
    m_ui->setupUi(this);
    setWindowFlag(Qt::WindowCloseButtonHint, false);
    On(m_ui->cmdOption_0, &QPushButton::clicked, [this] { done(Accepted); });
    On(m_ui->cmdOption_1, &QPushButton::clicked, [this] { done(Rejected); });
}

frmMessage::~frmMessage() = default;

bool AskToSendOrders(Station &station, QWidget *parent)
{
    return frmMessage(station, parent).exec() == QDialog::Accepted;
}
