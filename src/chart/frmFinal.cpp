#include "frmFinal.h"

#include "PrecautionSigns.h"
#include "StatementOfAccount.h"
#include "admin/frmAccessCode.h"
#include "charges/assessment/AssessmentRules.h"
#include "charges/assessment/frmAssessmentClinical.h"
#include "charges/assessment/frmCashAssessment.h"
#include "charges/pharmacy/PharmacyGates.h"
#include "charges/pharmacy/frmPharmacyRequest.h"
#include "charges/posting/ChargeRules.h"
#include "charges/posting/frmCharge.h"
#include "components/CodeSearch.h"
#include "components/PatientSearch.h"
#include "discharge/problems/PatientProblems.h"
#include "data/Account.h"
#include "data/DepartmentCodes.h"
#include "data/Rights.h"
#include "dialogs/RoomTransfer.h"
#include "discharge/order/DischargeOrder.h"
#include "discharge/order/Leaving.h"
#include "discharge/order/OpenOrder.h"
#include "discharge/order/frmDischargeMenu.h"
#include "frmCheckData.h"
#include "frmHtWt.h"
#include "frmPostDiet.h"
#include "frmStopMeds.h"
#include "nursing/codeblue/frmCodeBlue.h"
#include "meds/frmAdministeredMeds.h"
#include "nursing/frmDoctors.h"
#include "nursing/level/frmLevelCare.h"
#include "nursing/sop/frmSOP.h"
#include "orders/frmReprintLabFormQRHC.h"
#include "orders/requests/frmEyeCare.h"
#include "orders/schedules/frmNotificationforHemodialysis.h"
#include "platform/Database.h"
#include "platform/Messages.h"
#include "platform/WorkArea.h"
#include "startup/ActingUser.h"
#include "ui_frmFinal.h"

#include <QKeyEvent>
#include <QScrollArea>
#include <QScrollBar>

namespace {

constexpr QColor lightYellow(255, 255, 192);

// "Nursing Services ( 3 West Medical ) - Maternity Package - VIP - Private"
QString Caption(const Station &station, const Patient &patient)
{
    QStringList parts{u"Nursing Services ( %1 )"_s.arg(station.name)};
    parts << patient.package << (patient.isVip ? u"VIP"_s : QString())
          << (station.settings.ShowAdmType ? patient.admissionType : QString());
    parts.removeAll(QString());
    return parts.join(u" - "_s);
}

std::optional<Refusal> IsDietaryCleared(Station &station, const QString &admission)
{
    if (!IsDepartmentCleared(station, admission, Dept::Dietary))
        return std::nullopt;
    return Refusal{
        u"Patient is already cleared by (Dietary Department). If you have requests to make, notify the Billing staff "
        "immediately for further instructions."_s};
}

// Where the account does not cover a department, its charges are assessed and paid first
bool MayAssessClinically(Station &station, const Patient &patient)
{
    if (station.settings.IsAllowClinicalAssessmentWithoutValidation)
        return true;
    const bool hasLimit = station.settings.UsePHCreditLimit && !IsHMOPatient(station, patient.admission);
    const bool isPharmacyCovered = hasLimit ? !IsOverPHCreditLimit(station, patient.admission) : patient.OkeyPH;
    return !(patient.OkeyLab && patient.OkeyXray && patient.OkeyUltra && isPharmacyCovered && patient.OkeyCS
             && patient.OkeyCT && patient.OkeyPT && patient.OkeyHS && patient.OkeyRTS && patient.OkeyNU);
}

}

frmFinal::frmFinal(Station &station, const Patient &patient, const QList<ChartTab> &tabs, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmFinal>()), m_patient(patient),
      m_signs(new PrecautionSigns(station, this)), m_menu(new ctrMenu(station, this)),
      m_pages(new ChartPages(station, patient, tabs, this))
{
    m_ui->setupUi(this);
    setWindowFlags(Qt::Window | Qt::WindowTitleHint | Qt::WindowSystemMenuHint | Qt::WindowMinMaxButtonsHint
                   | Qt::WindowCloseButtonHint);
    m_menu->setObjectName(u"ctrMenu1"_s);
    m_ui->layMenu->addWidget(m_signs);
    m_ui->layMenu->addWidget(m_menu, 1);
    m_ui->layChart->insertWidget(1, m_pages, 1);
    ShowUser();

    SetUpMenu();
    SetUpKeys();
    m_ui->cmdViewSOP->setVisible(station.settings.isshowSOP);
    On(m_ui->cmdViewSOP, &QPushButton::clicked, [this] { OpenWindow<frmSOP>(); });
    m_diagnosisAlert = new Blinker(m_menu->Button(MenuButton::AdmittingDiagnosis),
                                   {lightYellow, palette().color(QPalette::Button)}, 500);
    On(m_pages, &ChartPages::PatientChanged, [this] {
        if (LoadPatient())
            ShowSigns();
    });
    auto *minute = new QTimer(this);
    minute->setObjectName(u"tmrPrecautions"_s);
    On(minute, &QTimer::timeout, [this] { FollowSigns(); });
    minute->start(60'000);
    On(m_ui->fraPatientInfo, &PatientHeader::DoctorsWanted, [this] {
        if (!IsRefused(this, CheckTransactionPrerequisites(m_station, m_patient)))
            OpenWindow<frmDoctors>(m_patient);
    });
    ShowPatient();
    FitSmallScreen();
}

frmFinal::~frmFinal() = default;

// As at 150%: the page and the menu scroll each by itself, so that the patient's name never leaves the screen
void frmFinal::FitSmallScreen()
{
    constexpr QSize wholeChart(1200, 690);
    const QSize room = RoomOnScreen(*this);
    if (room.expandedTo(wholeChart) == room)
        return;
    m_pages->LetPagesScroll();
    QScrollArea *menu = ScrollInPlace(*m_menu);
    menu->setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
    menu->setMinimumWidth(m_menu->sizeHint().width() + menu->verticalScrollBar()->sizeHint().width());
    if (room.width() < wholeChart.width()) {
        m_ui->layChart->removeWidget(m_ui->fraPatientInfo);
        m_ui->layWindow->insertWidget(0, m_ui->fraPatientInfo);
        m_ui->fraPatientInfo->setMinimumWidth(room.width() / 2);    // or a long value would make the whole chart scroll
    }
}

void frmFinal::ShowUser()
{
    m_ui->StatusBar1->setText(
        u"Server Name : %1     User : %2"_s.arg(m_station.ServerBanner(), m_station.user.employeename));
}

void frmFinal::SetUpMenu()
{
    const Settings &settings = m_station.settings;
    m_menu->Add({
        .button = MenuButton::PostCharge,
        .caption = u"Post Charge"_s,
        .checks
        = {Prerequisites(), Needs(NurseRight::PostCharges, u"Sorry, you don't have access right to Post Charges."_s)},
        .run =
            [this] {
                if (PassGate(m_station, this, m_patient, ChargeGate()))
                    OpenWindow<frmCharge>(m_patient, ChargeMode::Ward);
            },
    });
    m_menu->Add({
        .button = MenuButton::CashAssessment,
        .caption = u"Cash Assessment"_s,
        .checks = {Prerequisites(),
                   Needs(NurseRight::CashAssessment, u"Sorry, you don't have access right to Cash Assessment."_s)},
        .run =
            [this] {
                if (PassGate(m_station, this, m_patient, CashAssessmentGate()))
                    OpenWindow<frmCashAssessment>(m_patient);
            },
    });
    m_menu->Add({
        .button = MenuButton::Pharmacy,
        .caption = u"Pharmacy"_s,
        .run = [this] { OpenWindow<frmPharmacyRequest>(m_patient, Dept::Pharmacy); },
    });
    m_menu->Add({
        .button = MenuButton::CentralSupplies,
        .caption = u"Central Supplies"_s,
        .run = [this] { OpenWindow<frmPharmacyRequest>(m_patient, Dept::CentralSupply); },
    });

    m_menu->BeginGroup();
    m_menu->Add({
        .button = MenuButton::AdministeredMedicines,
        .caption = u"Administered Medicines"_s,
        .checks = {Prerequisites()},
        .run =
            [this] {
                if (const auto user = ConfirmActingUser(m_station, this, m_patient))
                    OpenWindow<frmAdministeredMeds>(m_patient, *user);
            },
    });
    m_menu->Add({
        .button = MenuButton::StopMedicines,
        .caption = u"Stop Medicines"_s,
        .checks = {Prerequisites()},
        .run = [this] { OpenWindow<frmStopMeds>(m_patient); },
    });

    m_menu->BeginGroup();
    m_menu->Add({
        .button = MenuButton::DischargeOrder,
        .caption = DischargeOrderCaption(m_station),
        .keys = {Qt::Key_F9},
        .checks = {Needs(NurseRight::PostDiet, u"Sorry, you don't have access right to send Discharge Order."_s),
                   Prerequisites(), [this] { return CheckDischargeOrder(m_station, m_patient.admission); }},
        .run =
            [this] {
                if (const auto order = NewDischargeOrder(m_station, this, m_patient))
                    RunModal(*order);
            },
    });
    m_menu->Add({
        .button = MenuButton::WeightHeight,
        .caption = u"Weight/Height"_s,
        .run = [this] { OpenWindow<frmHtWt>(m_patient); },
    });
    m_menu->Add({
        .button = MenuButton::AdmittingDiagnosis,
        .caption = u"Adm. Diagnosis"_s,
        .run = [this] { EnterDiagnosis(); },
    });
    m_menu->Add({
        .button = MenuButton::RoomTransfer,
        .caption = u"Room Transfer"_s,
        .checks = {[this] { return CheckRequestsBeforeTransfer(m_station, m_patient.admission); }},
        .run = [this] { TransferOrDischarge(); },
    });
    m_menu->Add({
        .button = MenuButton::ClinicalAssessment,
        .caption = u"Clinical Assessment"_s,
        .checks = {Prerequisites()},
        .run =
            [this] {
                if (PassGate(m_station, this, m_patient, ClinicalAssessmentGate()))
                    OpenWindow<frmAssessmentClinical>(m_patient);
            },
    });
    m_menu->Add({
        .button = MenuButton::NewDiet,
        .caption = u"New Diet"_s,
        .checks
        = {Prerequisites(), Needs(NurseRight::PostDiet, u"Sorry, you don't have access right to Post New Diet."_s),
           [this] { return IsAccountClosed(m_station, m_patient.admission); },
           [this] { return IsDietaryCleared(m_station, m_patient.admission); }},
        .run = [this] { OpenWindow<frmPostDiet>(m_patient); },
    });

    m_menu->BeginGroup();
    m_menu->Add({
        .button = MenuButton::HemoNotice,
        .caption = u"Hemo Notice"_s,
        .run = [this] { OpenWindow<frmNotificationforHemodialysis>(m_patient); },
        .isOffered = settings.IsSite(Site::QRHC),
    });
    m_menu->Add({
        .checks = {[this] { return IsAccountClosed(m_station, m_patient.admission); }},
        .run = [this] { OpenWindow<frmEyeCare>(m_patient); },
    });
    m_menu->Add({
        .button = MenuButton::LevelOfCare,
        .caption = u"Level of Care"_s,
        .run = [this] { OpenWindow<frmLevelCare>(m_patient); },
        .isOffered = settings.ShowLevelOfCare,
    });
    m_menu->Add({
        .button = MenuButton::CodeBlueLog,
        .caption = u"Code Blue Log"_s,
        .run = [this] { OpenWindow<frmCodeBlue>(m_patient); },
        .isOffered = settings.ShowCodeBlue,
    });
    m_menu->Add({
        .button = MenuButton::ReprintLabForm,
        .caption = u"Reprint Lab Request Form"_s,
        .run = [this] { OpenWindow<frmReprintLabFormQRHC>(m_patient); },
        .isOffered = settings.IsSite(Site::QRHC),
    });
    m_menu->Add({
        .button = MenuButton::PathologyExam,
        .caption = u"Cytology/Surgical Pathology Exam"_s,
        .run = [this] { m_pages->RequestLaboratoryExams(m_menu->Button(MenuButton::PathologyExam)->text()); },
        .isOffered = settings.IsSite(Site::QRHC),
    });

    m_menu->AddGap();
    m_menu->Add({
        .button = MenuButton::PatientList,
        .caption = u"Patient List"_s,
        .keys = {Qt::Key_Escape, Qt::Key_F5},
        .run = [this] { Leave(ChartOutcome::PatientList); },
    });
    m_menu->Add({
        .button = MenuButton::ExitStation,
        .caption = u"Exit Station"_s,
        .run = [this] { Leave(ChartOutcome::LeaveStation); },
    });
}

// The commands that have no button
void frmFinal::SetUpKeys()
{
    m_menu->Add({
        .keys = {Qt::Key_F2},
        .run = [this] { OpenWindow<frmAccessCode>(frmAccessCode::UserRights); },
    });
    m_menu->Add({
        .keys = {Qt::Key_F6},
        .checks = {Needs(NurseRight::Request, u"Sorry, you don't have access right to Request Medicines."_s)},
        .run =
            [this] {
                if (RequestMedicines(m_station, this, m_patient))
                    Refresh();
            },
    });
    m_menu->Add({
        .keys = {Qt::Key_F7},
        .checks
        = {Needs(NurseRight::Request, u"Sorry, you don't have access right to request from Central Supplies."_s)},
        .run =
            [this] {
                if (RequestSupplies(m_station, this, m_patient))
                    Refresh();
            },
    });
    m_menu->Add({.keys = {Qt::Key_F8}, .run = [this] { TransferOrDischarge(); }});
    m_menu->Add({
        .keys = {Qt::Key_F10},
        .run = [this] { FindDiagnosis(m_station, this, {}); },
    });
    m_menu->Add({
        .keys = {Qt::Key_F11},
        .checks
        = {Needs(NurseRight::ViewStatement, u"Sorry, you don't have access right to View Statement Of Account."_s)},
        .run = [this] { ShowStatementOfAccount(m_station, this, m_patient); },
    });
    m_menu->Add({
        .keys = {Qt::Key_F12},
        .run = [this] { OpenWindow<frmDoctors>(m_patient); },
    });
}

ChartCommand::Check frmFinal::Needs(NurseRight right, const QString &refusal)
{
    return [=, this] { return HasNurseRight(m_station, right) ? std::nullopt : std::optional(Refusal{refusal}); };
}

ChartCommand::Check frmFinal::Prerequisites()
{
    return [this] { return CheckTransactionPrerequisites(m_station, m_patient); };
}

void frmFinal::EnterDiagnosis()
{
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user)
        return;
    if (!HasNurseRight(m_station, NurseRight::EnterAdmittingDiagnosis))
        return Tell(this, u"Sorry, you don't have access right to enter Admitting Diagnosis."_s);
    OpenWindow<frmCheckData>(m_patient, *user);
}

void frmFinal::TransferOrDischarge()
{
    const frmDischargeMenu::ChartWork work{.sendOrders = [this] { return m_pages->SendUnsentOrders(); },
                                           .dropText = [this] { return m_pages->ConfirmDropUnsavedText(); }};
    if (OpenWindow<frmDischargeMenu>(m_patient, work) == Accepted)
        done(int(ChartOutcome::PatientList));
}

void frmFinal::showEvent(QShowEvent *event)
{
    Window::showEvent(event);
    if (!event->spontaneous())
        QTimer::singleShot(0, this, [this] {
            if (!Attempt([this] { Open(); }))
                done(int(ChartOutcome::PatientList));    // the room, and with it the prices, may be the old ones
        });
}

// Runs once the nurse sees whose chart it is
void frmFinal::Open()
{
    if (std::exchange(m_isOpen, true))
        return;
    const TransferOutcome transfer = ConfirmChartRoomTransfer(m_station, this, m_patient);
    if (!transfer.mayGoOn)
        return done(int(ChartOutcome::PatientList));
    if (transfer.isAnswered && !LoadPatient())
        return;
    ShowSigns();
    Attempt([this] { m_pages->Read(); });    // without its first page the chart is still of use
}

// After one of the program's windows has closed over the chart
void frmFinal::Refresh()
{
    if (!LoadPatient())
        return;
    ShowSigns();
    m_pages->Read();
}

// Nothing acts for an admission that is no longer there: the chart closes
bool frmFinal::LoadPatient()
{
    const auto patient = FindPatient(m_station, m_patient.admission);
    if (!patient) {
        IsRefused(this, AdmissionNotFound(m_patient.admission));
        done(int(ChartOutcome::PatientList));
        return false;
    }
    m_patient = *patient;
    m_pages->SetPatient(m_patient);
    ShowPatient();
    return true;
}

void frmFinal::ShowPatient()
{
    setWindowTitle(Caption(m_station, m_patient));
    m_ui->fraPatientInfo->SetPatient(m_patient);
    m_signs->SetPatient(m_patient);
    m_diagnosisAlert->SetOn(m_patient.admittingDiagnosis.isEmpty() || m_patient.chiefComplaint.isEmpty());
    m_menu->Button(MenuButton::RoomTransfer)->setEnabled(!m_station.settings.NoRoomTransfer);
    m_menu->Button(MenuButton::ClinicalAssessment)->setEnabled(MayAssessClinically(m_station, m_patient));
}

QList<frmFinal::Sign> frmFinal::Signs()
{
    return {[this] { m_signs->ShowCategory(); }, [this] { m_signs->ShowNote(); }, [this] { ShowProblem(); },
            [this] { ShowBalance(); }};
}

// One that cannot be read does not keep the others from the nurse
void frmFinal::ShowSigns()
{
    m_areSignsRead = true;
    for (const Sign &show : Signs())
        m_areSignsRead &= Attempt(show);
}

// Another station may write a note while the chart is open. Nothing is told here: behind a message, a chart that nobody
// watches would never lock.
void frmFinal::FollowSigns()
{
    const TimeLimit brief(m_station.database, 3);
    const QList<Sign> due = m_areSignsRead ? QList<Sign>{[this] { m_signs->ShowNote(); }} : Signs();
    m_areSignsRead = true;
    for (const Sign &show : due) {
        try {
            show();
        } catch (const std::exception &error) {
            LogError(m_station, error);
            m_areSignsRead = false;
        }
    }
}

void frmFinal::ShowProblem()
{
    if (m_station.settings.ShowCovidPatients)
        m_ui->fraPatientInfo->SetProblem(GetLatestPatientProblem(m_station, m_patient.admission));
}

void frmFinal::ShowBalance()
{
    if (!m_station.settings.ShowOutstandingBalance)
        return;
    const Result balance = m_station.database.Call(u"STATION..Quorvin_GetOutstandingBalance"_s, m_patient.admission);
    m_ui->fraPatientInfo->SetBalance(u"Outstanding Balance: Php "_s + balance.First().Amount(0).ToDisplay());
}

void frmFinal::keyPressEvent(QKeyEvent *event)
{
    if (!m_menu->Press(event->key()))
        Window::keyPressEvent(event);
}

void frmFinal::reject()
{
    Attempt([this] { Leave(ChartOutcome::PatientList); });
}

void frmFinal::Leave(ChartOutcome outcome)
{
    if (!m_pages->SendUnsentOrders())
        return;
    if (outcome == ChartOutcome::LeaveStation && !Ask(this, u"Do you want to exit the station?"_s))
        return;
    if (m_pages->ConfirmDropUnsavedText())
        done(int(outcome));
}

ChartOutcome OpenChart(Station &station, const QString &admission, QWidget *parent)
{
    station.ReloadSettings();
    frmFinal chart(station, RequirePatient(station, admission), parent);
    chart.setWindowState(Qt::WindowMaximized);
    return ChartOutcome(chart.exec());
}
