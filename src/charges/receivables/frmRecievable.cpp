#include "frmRecievable.h"

#include "LateCharges.h"
#include "ReceivableRules.h"
#include "charges/posting/ChargeList.h"
#include "charges/posting/ChargeRules.h"
#include "charges/sheet/RevokingUser.h"
#include "components/Numbers.h"
#include "data/Account.h"

namespace {

// A visit has neither a room nor an admitting doctor
Patient AsShownHere(Patient patient)
{
    if (!patient.IsOutPatient())
        return patient;
    patient.room = patient.ShownRoom();
    patient.admittingDoctor = patient.attendingDoctor1;
    if (patient.PatientRoomClass.isEmpty())
        patient.PatientRoomClass = u"A"_s;
    return patient;
}

}

frmRecievable::frmRecievable(Station &station, const Patient &patient, QWidget *parent)
    : ChargeSheet(station, AsShownHere(patient), u"Receivable Update"_s, parent)
{
    SetRules(ReceivableRules(m_station));
    SetChargeColumns(List(), m_station.settings);
    List().Clear(u"Press Refresh to list the charges"_s);
    On(&List(), &ListGrid::Picked,
       [this](int row) { EnableListButtons(row >= 0 && m_station.settings.IsPrintChargeSlip, row >= 0); });
    On(&List(), &ListGrid::Chosen, [this](int row) { Revoke(row); });
}

void frmRecievable::Save()
{
    if (TellIfRefused(this, CheckNotInvoiced(m_station, m_patient.admission)) || !ValidateLines()
        || TellIfRefused(this, CheckRepeatedItems(Lines())) || !ConfirmCompleteLines()
        || !Ask(this,
                u"Please verify that the item(s) entered are true and correct. Especially the Department Code and the "
                "Item Code of the Procedure/Item.\nDo you want to proceed in saving this charge(s)?"_s,
                Icon::Information, u"Important Message"_s))
        return;
    const auto user = ConfirmOrGiveUp(
        m_station, this, u"Selected charge(s) will not be saved. \nAre you sure you want to save this Charge(s)?"_s,
        m_patient);
    if (!user)
        return;
    PostUnderNumber(m_station, NumberFor::ReceivableSlip, [&](const QString &number) {
        m_posting.Post(
            [&] {
                BeginSave(m_station, m_patient, ChargeTests(m_station, m_patient, ChargeMode::Receivable));
                return PostLateCharges(m_station, m_patient, CompleteLines(), number, user->id);
            },
            [this, user](const PostedSlip &posted) { ShowPosted(posted, *user); });
    });
}

void frmRecievable::ShowPosted(const PostedSlip &posted, const ActingUser &user)
{
    StartAnew(SavedUnder(posted.number));
    if (!m_station.settings.IsPrintChargeSlip)
        return;
    const ChargeSlip slip = posted.FirstPrint(user);
    ShowReport(m_station, this, ChargeSlipReport(m_station, m_patient, slip, SlipForm::BlankPaper),
               u"Print ChargeSlip"_s, {.outcome = SavedUnder(slip.number)});
}

void frmRecievable::ReadList()
{
    m_charges = LoadCharges(List(), m_station, m_patient);
}

void frmRecievable::Reprint(int row)
{
    const ChargeSlip slip = SlipOf(m_charges.at(row), m_charges, m_station);
    StageLateSlip(m_station, slip.number);
    const bool isPreprinted = !m_station.settings.NurseNoPreprinted
        && Ask(this, u"Reprint Charge Slip. [YES] Preprinted Form [NO] Blank Paper"_s, Icon::Information);
    ShowReport(m_station, this,
               ChargeSlipReport(m_station, m_patient, slip, isPreprinted ? SlipForm::Preprinted : SlipForm::BlankPaper),
               u"Reprint ChargeSlip"_s);
}

void frmRecievable::Revoke(int row)
{
    const PostedCharge charge = m_charges.at(row);
    EnableListButtons(false, true);
    if (TellIfRefused(this, CheckCancellation(m_station, m_patient, charge))
        || !Ask(this, u"Are you sure you want to cancel this charge?\n\n"_s + charge.Named()))
        return LoadList();
    const auto user = AskRevokingUser(
        m_station, this, m_patient,
        u"Selected charge(s) will not be canceled. \nAre you sure you want to cancel this Charge(s)?"_s,
        u"Sorry, you don't have access right to Cancel Charge(s)."_s);
    if (!user)
        return;
    const auto by
        = ApproveRevocation(m_station, this, m_patient, *user,
                            u"Selected charges were not revoked. \nAre you sure you want to revoke these charges?"_s);
    if (by)
        m_posting.Post([&] { return CancelLateCharge(m_station, m_patient, charge, *by); },
                       [this, charge] { LoadListAfter(u"%1 was cancelled."_s.arg(charge.Named())); });
}
