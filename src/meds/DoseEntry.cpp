#include "AdministeredMedsControls.h"
#include "frmMedQuantity.h"
#include "platform/boxes/MomentBoxes.h"
#include "platform/boxes/NumberEdit.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"

// The part of the window in which a dose of the selected medicine is entered and saved.

void frmAdministeredMeds::SetUpDoseEntry()
{
    m_given = new MomentBoxes(m_station.database, m_ui->dtpADM, m_ui->dtpADMTime, MomentBoxes::Latest::Now);
    m_given->SetEarliest(m_patient.FirstRecordDay());
    m_ui->txtQuantity->installEventFilter(this);
    m_ui->cmdAdvQty->setVisible(m_station.settings.AdmMedsAdvQty);
    m_ui->cmdReset->setVisible(m_station.settings.AdmMedsAdvQty);
    On(m_ui->cmdAdvQty, &QPushButton::clicked, [this] { EnterAdvancedQuantity(); });
    On(m_ui->cmdReset, &QPushButton::clicked, [this] {
        ClearDose();
        m_given->ProposeNow();
    });
    On(m_ui->save, &QPushButton::clicked, [this] { SaveDose(); });
}

// One Tab too many leads from the remarks to the Save button. What the nurse types there still goes into the remarks.
QWidget *frmAdministeredMeds::FindBoxFor(QChar sign)
{
    const bool isBehindRemarks = focusWidget() == m_ui->save && m_ui->txtRemarks->isEnabled();
    return isBehindRemarks ? m_ui->txtRemarks : Window::FindBoxFor(sign);
}

bool frmAdministeredMeds::HasDose() const
{
    return m_given->IsChanged() || !m_ui->txtQuantity->text().isEmpty() || !m_ui->txtRemarks->text().isEmpty();
}

void frmAdministeredMeds::ClearDose()
{
    m_isEntryKept = false;
    m_advanced.reset();
    m_ui->txtQuantity->setReadOnly(false);
    m_ui->txtQuantity->clear();
    m_ui->lblEquivalent->clear();
    m_ui->txtRemarks->clear();
}

bool frmAdministeredMeds::TellIfUsedUp(const std::optional<Medicine> &medicine)
{
    if (!medicine || !medicine->IsUsedUp())
        return false;
    const QString text = FindAvailable(medicine->code) >= 0    // in another line: she need not request more
        ? u"No more available %1 in this line. Please choose the one that has some left."_s
        : u"No more available %1 to administer. Please request from Pharmacy department."_s;
    TellRefusal(this, text.arg(medicine->name));
    m_ui->txtQuantity->clear();    // or the window would ask whether this quantity may be lost
    return true;
}

void frmAdministeredMeds::EnterAdvancedQuantity()
{
    const MedicineLeft medicine = GetMedicineLeft(m_station, m_patient.admission, RequireSelected());
    if (TellIfUsedUp(medicine.medicine))
        return;
    const auto entry = AskAdvancedEntry(m_station, this, m_patient, medicine);
    if (!entry)
        return;
    m_advanced = entry;
    m_ui->txtQuantity->setReadOnly(true);
    m_ui->txtQuantity->setText(PlainNumber(entry->Quantity()));
    m_ui->lblEquivalent->setText(u"= %1 %2"_s.arg(PlainNumber(entry->administered), entry->before.unit));
    m_ui->dtpADM->setFocus();
}

// Describes a dose of this medicine that is already recorded within a minute of this time, also one from another line;
// empty for none
QString frmAdministeredMeds::DescribeDoseAt(const QDateTime &given, const Medicine &medicine) const
{
    for (int row = 0; row < m_ui->mshFlexList->Count(); ++row) {
        const auto lot = m_ui->mshFlexList->Item<Medicine>(row);
        if (lot.code != medicine.code)
            continue;
        for (const Row &dose : GetDoses(m_station, m_patient.admission, lot)) {
            const auto moment = ParseDateTime(dose.Text(DoseColumn::Given));
            if (moment && std::abs(moment->secsTo(given)) < 60)
                return u"%1 at %2, by %3"_s.arg(PlainNumber(dose.Number(DoseColumn::Quantity)), DateTimeText(*moment),
                                                dose.Trimmed(DoseColumn::Nurse));
        }
    }
    return {};
}

bool frmAdministeredMeds::ConfirmDose(const Dose &dose, const Medicine &medicine)
{
    const QString already = DescribeDoseAt(dose.given, medicine);
    const QString warning
        = already.isEmpty() ? QString() : u"A dose at this time is recorded already: %1.\n\n"_s.arg(already);
    const QString question = u"Save administered medicine?\n\n%1\nQuantity: %2\nNurse: %3\nGiven: %4"_s.arg(
        medicine.name, PlainNumber(dose.quantity), m_user.name, DateTimeText(dose.given));
    if (Ask(this, warning + question, already.isEmpty() ? Answer::Yes : Answer::No))
        return true;
    // After a No she types the right quantity. On the Save button or in the remarks it would be lost or become the
    // remark, and the wrong quantity would be stored.
    if (focusWidget() == m_ui->save || focusWidget() == m_ui->txtRemarks) {
        m_ui->txtQuantity->setFocus();
        m_ui->txtQuantity->selectAll();
    }
    return false;
}

void frmAdministeredMeds::SaveDose()
{
    const Medicine medicine = RequireSelected();
    const Dose dose{
        .quantity = m_advanced ? m_advanced->Quantity() : m_ui->txtQuantity->Number().value_or(0),
        .given = m_given->Moment(),
        .remarks = m_ui->txtRemarks->text(),
        .transactionRequest = m_ui->mshflexMeds->Selected().value().Trimmed(DrugLineColumn::Request),
        .advanced = m_advanced,
    };
    if (TellIfUsedUp(medicine))
        return m_ui->mshFlexList->setFocus();
    if (dose.quantity <= 0)
        m_ui->txtQuantity->Refuse();
    if (Exceeds(dose.quantity, medicine.Remaining()))
        throw RefusedEntry(m_ui->txtQuantity,
                           {u"You have entered an invalid quantity. Only %1 of %2 are left in this line."_s.arg(
                               PlainNumber(medicine.Remaining()), medicine.name)});
    if (HasCorrection(medicine) || HasUnusedEntry(medicine))
        throw Refused(OtherEntryUnsaved());
    if (!ConfirmDose(dose, medicine))
        return;
    try {
        m_posting.Post([&] { return RecordDose(m_station, m_patient.admission, medicine, dose, m_user.id); },
                       [this] {
                           ClearDose();
                           Tell(this, u"Administered medicines successfully recorded."_s);
                           Load();
                       });
    } catch (const Refused &) {
        if (!dose.advanced)
            Attempt([&] { LoadKeepingEntries(medicine); });    // shows what others have recorded meanwhile
        throw;
    }
}
