#include "frmAccessCode.h"

#include "Administration.h"
#include "frmControlPanel.h"
#include "frmUserRights.h"
#include "platform/messages/Messages.h"
#include "ui_frmAccessCode.h"

frmAccessCode::frmAccessCode(Station &station, Mode mode, QWidget *parent)
    : AccessWindow(station, parent), m_ui(std::make_unique<Ui::frmAccessCode>()), m_mode(mode)
{
    m_ui->setupUi(this);
    On(m_ui->cmdOK, &QPushButton::clicked, [this] { Enter(); });
    SetButtons(m_ui->cmdOK, m_ui->cmdCancel);
}

frmAccessCode::~frmAccessCode() = default;

void frmAccessCode::Enter()
{
    const QString code = m_ui->txtAccessCode->text();
    m_ui->txtAccessCode->clear();
    m_ui->txtAccessCode->setFocus();
    Answer(administration, [this, code] {
        const bool isRight = IsAdministrationCode(m_station, code);
        if (isRight)
            Open();
        else
            Tell(this, u"Invalid Password."_s, Icon::Critical, u"Warning"_s);
        return isRight;
    });
}

void frmAccessCode::Open()
{
    hide();
    if (m_mode == UserRights)
        frmUserRights(m_station, parentWidget()).exec();
    else
        frmControlPanel(m_station, parentWidget()).exec();
    accept();
}
