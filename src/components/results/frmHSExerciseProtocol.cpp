#include "frmHSExerciseProtocol.h"

#include "HeartResult.h"
#include "platform/messages/Messages.h"
#include "ui_frmHSExerciseProtocol.h"

frmHSExerciseProtocol::frmHSExerciseProtocol(Station &station, const QString &request, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmHSExerciseProtocol>()), m_request(request.trimmed())
{
    m_ui->setupUi(this);
    On(m_ui->cmdView, &QPushButton::clicked, [this] { View(); });
    SetButtons(m_ui->cmdView, m_ui->cmdCancel);
}

frmHSExerciseProtocol::~frmHSExerciseProtocol() = default;

void frmHSExerciseProtocol::View()
{
    const QList options{m_ui->optProtocol_0, m_ui->optProtocol_1, m_ui->optProtocol_2, m_ui->optProtocol_3,
                        m_ui->optProtocol_4};
    const auto picked = std::ranges::find_if(options, &QRadioButton::isChecked);
    if (picked == options.end())
        return Tell(this, u"Please select protocol to use."_s);
    if (ViewHeartForm(m_station, this, m_request, ExerciseProtocols()[picked - options.begin()].form))
        accept();
}
