#include "frmChargeSlipVerification.h"

#include "components/Numbers.h"
#include "platform/boxes/NumberEdit.h"
#include "platform/keys/Keys.h"
#include "platform/messages/Messages.h"
#include "ui_frmChargeSlipVerification.h"

#include <QKeyEvent>

frmChargeSlipVerification::frmChargeSlipVerification(Station &station, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmChargeSlipVerification>())
{
    m_ui->setupUi(this);
    SetButtons(m_ui->lblExit_1, m_ui->lblExit_0);
    m_ui->imgSearch->setEnabled(m_station.user.Station.trimmed() == u"ALL");
    On(m_ui->imgSearch, &QPushButton::clicked, [this] { PickStation(); });
    On(m_ui->lblExit_1, &QPushButton::clicked, [this] {
        SaveSlipSequence();
        accept();
    });
    ShowStation({m_station.id, m_station.name});
    m_ui->txtChargeSlip->setFocus();
}

frmChargeSlipVerification::~frmChargeSlipVerification() = default;

void frmChargeSlipVerification::keyPressEvent(QKeyEvent *event)
{
    const bool saves = IsEnter(event->key()) && focusWidget() == m_ui->txtChargeSlip;
    if (!saves || Attempt([this] { SaveSlipSequence(); }))
        Window::keyPressEvent(event);
}

void frmChargeSlipVerification::ShowStation(const NamedCode &station)
{
    m_ui->txtChargeSlip->setText(NextSlipCount(m_station, station.code).value_or(QString()));
    m_shownStation = station.code;
    m_ui->lblStation_0->setText(station.code);
    m_ui->lblStation_1->setText(station.name);
    ForgetEntries();    // the number was read, and not entered
}

void frmChargeSlipVerification::PickStation()
{
    if (const auto picked = FindStation(m_station, this, {})) {
        ShowStation(*picked);
        SaveSlipSequence();
    }
}

void frmChargeSlipVerification::SaveSlipSequence()
{
    const qint64 stored
        = SetNextSlipCount(m_station, m_shownStation, qint64(m_ui->txtChargeSlip->Number().value_or(0)));
    m_ui->txtChargeSlip->setText(QString::number(stored));
    ForgetEntries();
    Tell(this, u"Available Charge Slip Number : %1"_s.arg(stored));
}
