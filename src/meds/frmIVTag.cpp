#include "frmIVTag.h"

#include "platform/database/Database.h"
#include "ui_frmIVTag.h"

frmIVTag::frmIVTag(Station &station, QWidget *parent) : Window(station, parent), m_ui(std::make_unique<Ui::frmIVTag>())
{
    m_ui->setupUi(this);
    On(m_ui->cmdButton_1, &QPushButton::clicked, [this] { accept(); });
    SetButtons(m_ui->cmdButton_1, m_ui->cmdButton_0);
    m_ui->dtpDate->setDate(station.database.Now().date());
}

frmIVTag::~frmIVTag() = default;
