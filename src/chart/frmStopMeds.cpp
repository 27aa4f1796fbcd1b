#include "frmStopMeds.h"

#include "UnitDose.h"
#include "startup/ActingUser.h"
#include "ui_frmStopMeds.h"

using namespace UnitDoseColumn;

namespace {

constexpr QColor stoppedColor(255, 214, 210);

constexpr QStringView goesOn = u"YES";
constexpr QStringView isStopped = u"NO";

}

frmStopMeds::frmStopMeds(Station &station, const Patient &patient, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmStopMeds>()), m_patient(patient)
{
    m_ui->setupUi(this);
    NamePatient(patient);
    m_ui->mshflexMeds->SetColumns({{Medicine, {}, ColumnStyle::Rest}, {Quantity}, {Dosage}, {Started}, {Decision}});
    m_ui->mshflexMeds->SetEmptyText(u"No medicine for unit dose"_s);
    On(m_ui->mshflexMeds, &ListGrid::Chosen,
       [this](int row) { Decide(row, m_decisions[row] == isStopped ? goesOn : isStopped); });
    On(m_ui->optOption_0, &QPushButton::clicked, [this] { DecideAll(goesOn); });
    On(m_ui->optOption_1, &QPushButton::clicked, [this] { DecideAll(isStopped); });
    On(m_ui->cmdOption_0, &QPushButton::clicked, [this] { Save(); });
    SetButtons(m_ui->cmdOption_0, m_ui->cmdOption_1);
    Attempt([this] { Load(); });
    m_ui->cmdOption_0->setEnabled(m_ui->mshflexMeds->Count() > 0);
}

frmStopMeds::~frmStopMeds() = default;

void frmStopMeds::Load()
{
    ListGrid &list = *m_ui->mshflexMeds;
    list.Load([this] { return GetUnitDoses(m_station, m_patient.admission); });
    m_decisions.resize(list.Count());
    for (int row = 0; row < list.Count(); ++row)
        Decide(row, list.Record(row).Trimmed(Decision));
}

void frmStopMeds::Decide(int row, QStringView decision)
{
    m_decisions[row] = decision.toString();
    m_ui->mshflexMeds->SetText(row, Decision, m_decisions[row]);
    m_ui->mshflexMeds->SetRowBackground(row, decision == isStopped ? stoppedColor : QColor());
}

void frmStopMeds::DecideAll(QStringView decision)
{
    for (int row = 0; row < m_decisions.size(); ++row)
        Decide(row, decision);
}

void frmStopMeds::Save()
{
    const auto user = ConfirmOrGiveUp(
        m_station, this, u"Transaction data will not be saved. \nAre you sure you want to save this transaction?"_s,
        m_patient);
    if (!user)
        return;

    QList<UnitDoseDecision> decided;    // by the record or by the nurse
    for (int row = 0; row < m_decisions.size(); ++row) {
        if (m_decisions[row] == goesOn || m_decisions[row] == isStopped)
            decided.append({m_ui->mshflexMeds->Record(row).Text(Key), m_decisions[row] == goesOn});
    }
    SaveUnitDoses(m_station, m_patient.admission, decided, user->id);
    accept();
}
