#include "ChartMenu.h"

#include "ChartTabs.h"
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
#include "data/Account.h"
#include "data/DepartmentCodes.h"
#include "data/Errors.h"
#include "discharge/order/DischargeOrder.h"
#include "discharge/order/OpenOrder.h"
#include "discharge/order/frmDischargeMenu.h"
#include "discharge/transfer/Transfer.h"
#include "frmCheckData.h"
#include "frmHtWt.h"
#include "frmPostDiet.h"
#include "frmStopMeds.h"
#include "meds/frmAdministeredMeds.h"
#include "nursing/codeblue/frmCodeBlue.h"
#include "nursing/frmDoctors.h"
#include "nursing/level/frmLevelCare.h"
#include "orders/frmReprintLabFormQRHC.h"
#include "orders/requests/frmEyeCare.h"
#include "orders/schedules/frmNotificationforHemodialysis.h"
#include "platform/look/Blinker.h"
#include "platform/messages/Messages.h"
#include "startup/ActingUser.h"

#include <QPushButton>

namespace {

constexpr QColor lightYellow(255, 255, 192);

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

ChartMenu::ChartMenu(Station &station, ChartPages &pages, QWidget *parent) : ctrMenu(station, parent), m_pages(pages)
{
    setObjectName(u"ctrMenu1"_s);
    AddChargeButtons();
    BeginGroup();
    AddMedicineButtons();
    BeginGroup();
    AddStayButtons();
    BeginGroup();
    AddOptionalButtons();
    AddGap();
    AddLeavingButtons();
    AddKeys();
    m_diagnosisAlert
        = new Blinker(Button(MenuButton::AdmittingDiagnosis), {lightYellow, palette().color(QPalette::Button)}, 500);
}

void ChartMenu::SetPatient(const Patient &patient)
{
    m_patient = patient;
    m_diagnosisAlert->SetOn(m_patient.admittingDiagnosis.isEmpty() || m_patient.chiefComplaint.isEmpty());
    Button(MenuButton::RoomTransfer)->setEnabled(!m_station.settings.NoRoomTransfer);
    try {
        Button(MenuButton::ClinicalAssessment)->setEnabled(MayAssessClinically(m_station, m_patient));
    } catch (const std::exception &error) {
        LogError(m_station, error, u"MayAssessClinically"_s);    // the button stays as it was
    }
}

void ChartMenu::AddChargeButtons()
{
    Add({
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
    Add({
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
    Add({
        .button = MenuButton::Pharmacy,
        .caption = u"Pharmacy"_s,
        .run = [this] { OpenWindow<frmPharmacyRequest>(m_patient, Dept::Pharmacy); },
    });
    Add({
        .button = MenuButton::CentralSupplies,
        .caption = u"Central Supplies"_s,
        .run = [this] { OpenWindow<frmPharmacyRequest>(m_patient, Dept::CentralSupply); },
    });
}

void ChartMenu::AddMedicineButtons()
{
    Add({
        .button = MenuButton::AdministeredMedicines,
        .caption = u"Administered Medicines"_s,
        .checks = {Prerequisites()},
        .run =
            [this] {
                if (const auto user = ConfirmActingUser(m_station, this, m_patient))
                    OpenWindow<frmAdministeredMeds>(m_patient, *user);
            },
    });
    Add({
        .button = MenuButton::StopMedicines,
        .caption = u"Stop Medicines"_s,
        .checks = {Prerequisites()},
        .run = [this] { OpenWindow<frmStopMeds>(m_patient); },
    });
}

void ChartMenu::AddStayButtons()
{
    Add({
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
    Add({
        .button = MenuButton::WeightHeight,
        .caption = u"Weight/Height"_s,
        .run = [this] { OpenWindow<frmHtWt>(m_patient); },
    });
    Add({
        .button = MenuButton::AdmittingDiagnosis,
        .caption = u"Adm. Diagnosis"_s,
        .run = [this] { EnterDiagnosis(); },
    });
    Add({
        .button = MenuButton::RoomTransfer,
        .caption = u"Room Transfer"_s,
        .checks = {[this] { return CheckRequestsBeforeTransfer(m_station, m_patient.admission); }},
        .run = [this] { TransferOrDischarge(); },
    });
    Add({
        .button = MenuButton::ClinicalAssessment,
        .caption = u"Clinical Assessment"_s,
        .checks = {Prerequisites()},
        .run =
            [this] {
                if (PassGate(m_station, this, m_patient, ClinicalAssessmentGate()))
                    OpenWindow<frmAssessmentClinical>(m_patient);
            },
    });
    Add({
        .button = MenuButton::NewDiet,
        .caption = u"New Diet"_s,
        .checks
        = {Prerequisites(), Needs(NurseRight::PostDiet, u"Sorry, you don't have access right to Post New Diet."_s),
           [this] { return CheckGate(m_station, m_patient, DietGate()); }},
        .run = [this] { OpenWindow<frmPostDiet>(m_patient); },
    });
}

void ChartMenu::AddOptionalButtons()
{
    const Settings &settings = m_station.settings;
    Add({
        .button = MenuButton::HemoNotice,
        .caption = u"Hemo Notice"_s,
        .run = [this] { OpenWindow<frmNotificationforHemodialysis>(m_patient); },
        .isOffered = settings.IsSite(Site::QRHC),
    });
    // Ear and eye care has neither a button nor a key at any hospital
    Add({
        .checks = {[this] { return CheckAccountOpen(m_station, m_patient.admission); }},
        .run = [this] { OpenWindow<frmEyeCare>(m_patient); },
    });
    Add({
        .button = MenuButton::LevelOfCare,
        .caption = u"Level of Care"_s,
        .run = [this] { OpenWindow<frmLevelCare>(m_patient); },
        .isOffered = settings.ShowLevelOfCare,
    });
    Add({
        .button = MenuButton::CodeBlueLog,
        .caption = u"Code Blue Log"_s,
        .run = [this] { OpenWindow<frmCodeBlue>(m_patient); },
        .isOffered = settings.ShowCodeBlue,
    });
    Add({
        .button = MenuButton::ReprintLabForm,
        .caption = u"Reprint Lab Request Form"_s,
        .run = [this] { OpenWindow<frmReprintLabFormQRHC>(m_patient); },
        .isOffered = settings.IsSite(Site::QRHC),
    });
    Add({
        .button = MenuButton::PathologyExam,
        .caption = u"Cytology/Surgical Pathology Exam"_s,
        .run = [this] { m_pages.RequestLaboratoryExams(Button(MenuButton::PathologyExam)->text()); },
        .isOffered = settings.IsSite(Site::QRHC),
    });
}

void ChartMenu::AddLeavingButtons()
{
    Add({
        .button = MenuButton::PatientList,
        .caption = u"Patient List"_s,
        .keys = {Qt::Key_Escape, Qt::Key_F5},
        .run = [this] { Q_EMIT LeaveWanted(ChartOutcome::PatientList); },
    });
    Add({
        .button = MenuButton::ExitStation,
        .caption = u"Exit Station"_s,
        .run = [this] { Q_EMIT LeaveWanted(ChartOutcome::LeaveStation); },
    });
}

// The commands that have no button
void ChartMenu::AddKeys()
{
    Add({
        .keys = {Qt::Key_F2},
        .run = [this] { OpenWindow<frmAccessCode>(frmAccessCode::UserRights); },
    });
    Add({
        .keys = {Qt::Key_F6},
        .run =
            [this] {
                if (RequestMedicines(m_station, this, m_patient))
                    Refresh();
            },
    });
    Add({
        .keys = {Qt::Key_F7},
        .run =
            [this] {
                if (RequestSupplies(m_station, this, m_patient))
                    Refresh();
            },
    });
    Add({.keys = {Qt::Key_F8}, .run = [this] { TransferOrDischarge(); }});
    Add({
        .keys = {Qt::Key_F10},
        .run = [this] { FindDiagnosis(m_station, this, {}); },
    });
    Add({
        .keys = {Qt::Key_F11},
        .checks
        = {Needs(NurseRight::ViewStatement, u"Sorry, you don't have access right to View Statement Of Account."_s)},
        .run = [this] { ShowStatementOfAccount(m_station, this, m_patient); },
    });
    Add({
        .keys = {Qt::Key_F12},
        .run = [this] { OpenWindow<frmDoctors>(m_patient); },
    });
}

ChartCommand::Check ChartMenu::Needs(NurseRight right, const QString &refusal)
{
    return [=, this] { return HasNurseRight(m_station, right) ? std::nullopt : std::optional(Refusal{refusal}); };
}

ChartCommand::Check ChartMenu::Prerequisites()
{
    return [this] { return CheckTransactionPrerequisites(m_station, m_patient); };
}

void ChartMenu::EnterDiagnosis()
{
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user)
        return;
    if (!HasNurseRight(m_station, NurseRight::EnterAdmittingDiagnosis))
        return Tell(this, u"Sorry, you don't have access right to enter Admitting Diagnosis."_s);
    OpenWindow<frmCheckData>(m_patient, *user);
}

void ChartMenu::TransferOrDischarge()
{
    const frmDischargeMenu::ChartWork work{.sendOrders = [this] { return m_pages.SendUnsentOrders(); },
                                           .dropText = [this] { return m_pages.ConfirmDropUnsavedText(); },
                                           .followMove = [this](const QString &room) { m_pages.FollowMove(room); },
                                           .hasOrders = [this] { return m_pages.HasUnsentOrders(); }};
    if (OpenWindow<frmDischargeMenu>(m_patient, work) == QDialog::Accepted)
        Q_EMIT PatientLeft();
}
