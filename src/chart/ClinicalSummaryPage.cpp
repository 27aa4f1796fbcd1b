#include "ClinicalSummaryPage.h"

#include "ClinicalSummary.h"
#include "LoadingMeter.h"
#include "components/Confinements.h"
#include "ui_ClinicalSummaryPage.h"
#include "window/Report.h"

ClinicalSummaryPage::ClinicalSummaryPage(Station &station, const Patient &patient, Mode mode, QWidget *parent)
    : ChartPage(station, patient, mode, parent), m_ui(std::make_unique<Ui::ClinicalSummaryPage>())
{
    m_ui->setupUi(this);
    m_ui->mshflexClin->SetColumns({{u"IDNum", u"Admission No."_s},
                                   {u"AdmDate", u"Admission Date/Time"_s},
                                   {u"DcrDate", u"Discharge Date/Time"_s},
                                   {u"RoomID", u"Room No."_s}});
    m_ui->mshflexClin->SetEmptyText(u"No admissions"_s);
    m_ui->mshflexClin->SetKey(u"IDNum");
    ShowPersonalInfo();

    On(m_ui->cmdClinical_0, &QPushButton::clicked, [this] { View(); });
    On(m_ui->mshflexClin, &ListGrid::Chosen, [this] { View(); });
    On(m_ui->mshflexClin, &ListGrid::CurrentChanged, [this](int row) {
        m_ui->rtbClinical->clear();    // it is of another admission than the current row, which Print prints
        m_ui->cmdClinical_0->setEnabled(row >= 0);
        m_ui->cmdClinicalPrint->setEnabled(row >= 0);
    });
    On(m_ui->cmdClinical_2, &QPushButton::clicked, [this] { LoadAdmissionsHistory(); });
    On(m_ui->cmdClinicalPrint, &QPushButton::clicked, [this] {
        ShowReport(m_station, this, ClinicalSummaryReport(m_station, PickedAdmission()), u"Clinical Summary"_s);
    });
}

ClinicalSummaryPage::~ClinicalSummaryPage() = default;

void ClinicalSummaryPage::SetPatient(const Patient &patient)
{
    ChartPage::SetPatient(patient);
    ShowPersonalInfo();
}

void ClinicalSummaryPage::ShowPersonalInfo()
{
    m_ui->lblClinHEad_9->setText(m_patient.address);
    m_ui->lblClinHEad_12->setText(m_patient.birthPlace);
    m_ui->lblClinHEad_13->setText(m_patient.nationality);
    m_ui->lblClinHEad_14->setText(m_patient.religion);
    m_ui->lblClinHEad_15->setText(m_patient.civilStatus);
    m_ui->lblClinHEad_16->setText(m_patient.spouse);
    m_ui->lblClinHEad_17->setText(m_patient.father);
    m_ui->lblClinHEad_18->setText(m_patient.mother);
}

void ClinicalSummaryPage::LoadAdmissionsHistory()
{
    m_ui->rtbClinical->clear();
    m_ui->mshflexClin->Load([this] { return GetConfinements(m_station, m_patient); });
}

void ClinicalSummaryPage::View()
{
    LoadingMeter meter(window());
    WriteClinicalSummary(m_station, PickedAdmission(), *m_ui->rtbClinical->document(),
                         [&](double share) { meter.Advance(share); });
}

QString ClinicalSummaryPage::PickedAdmission() const
{
    return m_ui->mshflexClin->Record(m_ui->mshflexClin->CurrentRow()).Trimmed(u"IDNum");
}
