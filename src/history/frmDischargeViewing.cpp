#include "frmDischargeViewing.h"

#include "PastAdmissions.h"
#include "PastResults.h"
#include "chart/ClinicalSummaryPage.h"
#include "chart/profile/PatientProfilePage.h"
#include "chart/results/ResultsPage.h"
#include "platform/text/Formats.h"
#include "ui_frmDischargeViewing.h"

namespace {

template <typename Page>
ChartPage *MakeReadOnly(Station &station, const Patient &patient, QWidget *parent)
{
    return new Page(station, patient, ChartPage::ReadOnly, parent);
}

}

frmDischargeViewing::frmDischargeViewing(Station &station, const QString &admission, const QString &hospitalNumber,
                                         QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmDischargeViewing>()),
      m_patient(LoadPastPatient(station, admission, hospitalNumber)),
      m_pages(new ChartPages(station, m_patient, Tabs(), this))
{
    m_ui->setupUi(this);
    m_ui->layWindow->insertWidget(1, m_pages, 1);
    SetButtons(nullptr, m_ui->CmdClose);
    ShowPatient();
    m_pages->LetPagesScroll();
    Attempt([this] { m_pages->Read(); });    // without the X-rays the other lists are still of use

    On(m_pages, &ChartPages::PatientChanged, [this] { LoadPatientHeader(); });
    qApp->installEventFilter(this);
}

frmDischargeViewing::~frmDischargeViewing() = default;

QList<ChartTab> frmDischargeViewing::Tabs()
{
    const auto makeResults = [this](Station &station, const Patient &patient, QWidget *parent) {
        return m_results = new ResultsPage(station, patient, ChartPage::ReadOnly,
                                           ResultDepartmentsOfPastAdmission(station.settings), parent);
    };
    return {{.caption = u"&View  Results"_s, .reading = ChartTab::Once, .make = makeResults},
            {.caption = u"Patient Pro&file"_s,
             .reading = ChartTab::AtEachVisit,
             .make = MakeReadOnly<PatientProfilePage>,
             .needsPrerequisites = false},
            {.caption = u"&Clinical Summary"_s,
             .reading = ChartTab::AtEachVisit,
             .make = MakeReadOnly<ClinicalSummaryPage>,
             .needsPrerequisites = false}};
}

// Refreshes whenever a window over this one has closed: the chart's pages open their reports and dialogs themselves.
// Closing a message does not count, or one about a failed Refresh would cause the next.
bool frmDischargeViewing::eventFilter(QObject *object, QEvent *event)
{
    if (event->type() == QEvent::Hide && !event->spontaneous()) {
        const auto *closed = qobject_cast<Window *>(object);
        if (closed && closed->parentWidget() && closed->parentWidget()->window() == this)
            QTimer::singleShot(0, this, [this] { Attempt([this] { Refresh(); }); });
    }
    return false;
}

void frmDischargeViewing::Refresh()
{
    LoadPatientHeader();
    m_results->ReloadFirstList();
}

void frmDischargeViewing::LoadPatientHeader()
{
    m_patient = LoadPastPatient(m_station, m_patient.admission, m_patient.hospitalNumber);
    m_pages->SetPatient(m_patient);
    ShowPatient();
}

void frmDischargeViewing::ShowPatient()
{
    const std::pair<QLabel *, QString> values[] = {
        {m_ui->txtPatient, m_patient.name},
        {m_ui->txtId, m_patient.admission},
        {m_ui->txtDob, DateText(m_patient.birthDate)},
        {m_ui->txtAge, m_patient.age},
        {m_ui->txtSex, m_patient.sex},
        {m_ui->txtPxAccount, m_patient.PatientCompanyName},
        {m_ui->txtDoctor2, m_patient.attendingDoctor1.CompleteName},
        {m_ui->txtPno, m_patient.hospitalNumber},
        {m_ui->txtStatus, m_patient.civilStatus},
        {m_ui->txtWt, m_patient.weight},
        {m_ui->txtBloodType, m_patient.bloodType},
        {m_ui->txtDiagnosis, m_patient.admittingDiagnosis},
        {m_ui->txtDateAdmitted, DateTimeText(m_patient.admitted)},
        {m_ui->txtRoom, m_patient.room},
        {m_ui->txtHt, m_patient.height},
    };
    for (const auto &[label, text] : values)
        label->setText(text);
}
