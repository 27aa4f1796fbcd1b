#include "frmSurgicalTreatment.h"

#include "Consent.h"
#include "components/CodeSearch.h"
#include "platform/boxes/MomentBoxes.h"
#include "platform/database/Database.h"
#include "platform/messages/Messages.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"
#include "startup/ActingUser.h"
#include "ui_frmSurgicalTreatment.h"
#include "window/Report.h"

namespace {

const Place dateSigned{u"DateSigned"_s};

}

frmSurgicalTreatment::frmSurgicalTreatment(Station &station, const Patient &patient, QWidget *parent)
    : RecordForm(station, patient, parent), m_ui(std::make_unique<Ui::frmSurgicalTreatment>())
{
    m_ui->setupUi(this);
    NamePatient(patient);
    m_ui->txtPx->setText(patient.name);
    m_signed = new MomentBoxes(station.database, m_ui->dtpDate);
    m_boxes.Bind(m_ui->txtSurgeon, {u"Surgeon"_s});
    m_boxes.Bind(m_ui->txtOperation, {u"Operation"_s});
    m_boxes.Bind(m_ui->txtException, {u"Exception"_s});
    m_boxes.Bind(m_ui->txtWitness, {u"Witness"_s});
    m_boxes.Bind(m_ui->txtReason, {u"Reason"_s});
    m_boxes.Bind(m_ui->txtRepresentative, {u"Representative"_s});
    m_boxes.Bind(m_ui->txtRelation, {u"Relation"_s});

    On(m_ui->cmdReqDoc, &QToolButton::clicked, [this] { PickDoctor(*m_ui->txtSurgeon); });
    SearchOnEnter(m_ui->txtSurgeon);
    On(m_ui->cmdButton_0, &QPushButton::clicked, [this] { SaveAndPrint(); });
    On(m_ui->cmdButton_2, &QPushButton::clicked, [this] {
        Delete(
            u"Are you sure you want to delete Authorization record for this patient?"_s, Edit(),
            [this] { DeleteConsent(m_station, m_patient.admission); },
            u"Authorization for Surgical Treatment record deleted."_s);
    });
    SetButtons(m_ui->cmdButton_0, m_ui->cmdButton_1);
    Load();
}

frmSurgicalTreatment::~frmSurgicalTreatment() = default;

void frmSurgicalTreatment::Load()
{
    const FormRecord consent = ReadConsent(m_station, m_patient.admission);
    Show(consent);
    if (consent.IsStored() && !m_storedDay.isValid())
        Tell(this,
             u"The date on which this consent was signed, \"%1\", cannot be read. Today is shown in its place; please "
             "correct it before you save."_s.arg(consent.Text(dateSigned).trimmed()),
             Icon::Warning);
}

void frmSurgicalTreatment::Show(const FormRecord &consent)
{
    m_boxes.Show(consent);
    m_storedDay = ParseDateTime(consent.Text(dateSigned).trimmed()).value_or(QDateTime()).date();
    if (m_storedDay.isValid())
        m_signed->Show(m_storedDay.startOfDay());
    else
        m_signed->ProposeNow();
    ShowPatientAge();
}

void frmSurgicalTreatment::ShowPatientAge()
{
    const bool isTyped = m_ui->txtMinor->text() != MinorsAge(m_age);    // it is stored nowhere, only printed
    m_age = AgeCode(m_station, m_patient.admission, m_ui->dtpDate->date());
    if (!isTyped)
        ShowAsStored(*m_ui->txtMinor, MinorsAge(m_age));
}

RecordEdit<FormRecord> frmSurgicalTreatment::Edit() const
{
    RecordEdit<FormRecord> edit
        = m_boxes.Edit(m_patient.admission, [this] { return ReadConsent(m_station, m_patient.admission); });
    edit.fields.append(FieldAt({dateSigned}, u"Date signed"_s));
    return edit;
}

void frmSurgicalTreatment::SaveAndPrint()
{
    if (m_ui->txtSurgeon->text().isEmpty())
        throw RefusedEntry(m_ui->txtSurgeon, {u"Please provide name of surgeon."_s});
    if (m_ui->txtOperation->text().isEmpty())
        throw RefusedEntry(m_ui->txtOperation, {u"Please provide operation details."_s});
    const QDate day = m_signed->Moment().date();
    NameDoctorOfCode(m_station, *m_ui->txtSurgeon);
    const auto user = ConfirmOrGiveUp(m_station, this, invalidUserQuestion, m_patient);
    if (!user)
        return;
    RecordEdit<FormRecord> edit = Edit();
    if (day != m_storedDay)
        edit.entered.Set(dateSigned, DateText(day));
    SaveRecord(
        m_station, this, edit,
        [&](const FormRecord &consent) { SaveConsent(m_station, m_patient.admission, consent, user->id); },
        [this](const FormRecord &stored) {
            Show(stored);
            ShowReport(m_station, this, ConsentReport(m_patient, stored, m_age, m_ui->txtMinor->text()),
                       u"Authorization for Surgical Treatment"_s, {.outcome = u"The consent was saved."_s});
        });
}
