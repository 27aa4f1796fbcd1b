#include "DischargeSheet.h"

#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"

namespace {

namespace MedicineColumn {
enum { Drug, Dose, Frequency, Duration, TimeA, TimeB, TimeC, Time, Quantity, Route, Remarks, RemarksAtDAQ = Time };
}

namespace AppointmentColumn {
enum { Doctor, Specialization, Clinic, Date, Remarks, Unused, DoctorId, SpecializationId };
}

Result ReadRecord(Station &station, const QString &admission)
{
    return station.database.Call(u"STATION..sp_Nurse_Get_DischargeInstructions_MedicationsSheet"_s, admission);
}

// A day that was left empty stands in a column for dates as 01/01/1900: the server makes that of an empty text
QString DayText(const Row &row, auto column)
{
    return row.Moment(column).date() == QDate(1900, 1, 1) ? QString() : row.Text(column);
}

QList<TakeHomeMedicine> LoadDischargeMedications(Station &station, const QString &admission)
{
    using namespace MedicineColumn;
    const bool isShort = station.settings.IsSite(Site::DAQ);
    QList<TakeHomeMedicine> medicines;
    for (const Row &row : station.database.Call(u"STATION..LoadNurseMedications"_s, admission)) {
        medicines.append({.drug = row.Text(Drug),
                          .dose = row.Text(Dose),
                          .frequency = row.Text(Frequency),
                          .duration = row.Text(Duration),
                          .timeA = row.Text(TimeA),
                          .timeB = row.Text(TimeB),
                          .timeC = row.Text(TimeC),
                          .time = isShort ? QString() : row.Text(Time),
                          .quantity = isShort ? QString() : row.Text(Quantity),
                          .route = isShort ? QString() : row.Text(Route),
                          .remarks = row.Text(isShort ? RemarksAtDAQ : Remarks)});
    }
    return medicines;
}

QList<ReturnAppointment> LoadReturnAppointments(Station &station, const QString &admission)
{
    using namespace AppointmentColumn;
    QList<ReturnAppointment> appointments;
    for (const Row &row : station.database.Call(u"STATION..LoadReturnAppointment"_s, admission)) {
        appointments.append({.doctor = row.Text(Doctor),
                             .specialization = row.Text(Specialization),
                             .clinic = row.Text(Clinic),
                             .date = DayText(row, Date),
                             .remarks = row.Text(Remarks),
                             .doctorId = row.Trimmed(DoctorId),
                             .specializationId = row.Text(SpecializationId)});
    }
    return appointments;
}

void SaveDischargeMedications(Station &station, const SheetChange &change)
{
    station.database.Query(u"DELETE STATION..tbNurseDischargeMedications WHERE IDNum = ?"_s, change.admission);
    for (const TakeHomeMedicine &line : change.entered.medicines) {
        const QVariantList values{line.drug,  line.dose,  line.frequency, line.duration,    line.timeA,
                                  line.timeB, line.timeC, change.userId,  change.admission, line.remarks};
        if (station.settings.IsSite(Site::DAQ)) {
            station.database.QueryWith(
                u"INSERT INTO STATION..tbNurseDischargeMedications (Drug, Dose, Frequency, Duration, TimeA, TimeB, TimeC, "
                "Transdate, UserID, IDNum, Remarks) VALUES (?, ?, ?, ?, ?, ?, ?, GETDATE(), ?, ?, ?)"_s,
                values);
        } else {
            station.database.QueryWith(
                u"INSERT INTO STATION..tbNurseDischargeMedications (Drug, Dose, Frequency, Duration, TimeA, TimeB, TimeC, "
                "Transdate, UserID, IDNum, Remarks, [Time], Quantity, Route) "
                "VALUES (?, ?, ?, ?, ?, ?, ?, GETDATE(), ?, ?, ?, ?, ?, ?)"_s,
                values + QVariantList{line.time, line.quantity, line.route});
        }
    }
}

void SaveReturnAppointments(Station &station, const SheetChange &change)
{
    station.database.Query(u"DELETE STATION..tbNurseDischargeReturnAppointment WHERE IDNum = ?"_s, change.admission);
    for (const ReturnAppointment &line : change.entered.appointments) {
        station.database.Query(
            u"INSERT INTO STATION..tbNurseDischargeReturnAppointment (Idnum, Doctor, Specialization, Clinic, "
            "AppointmentDate, Remarks, UserID, Transdate, DoctorID, SpecializationID) "
            "VALUES (?, ?, ?, ?, ?, ?, ?, GETDATE(), ?, ?)"_s,
            change.admission, line.doctor, line.specialization, line.clinic, line.date, line.remarks, change.userId,
            line.doctorId, line.specializationId);
    }
}

// A date as the picker sends it, in whichever form it was stored
QString FollowUpText(const QString &text)
{
    const auto moment = ParseDateTime(text);
    return moment ? ShownText(*moment) : text.trimmed();
}

// Whether the hospital's procedure is told that the sheet was edited. Which texts count differs from sheet to sheet.
bool IsEdited(const SheetChange &change)
{
    const SheetEntries &before = change.present.entries;
    const SheetEntries &now = change.entered;
    const auto differs = [&](QString SheetEntries::*text) {
        return WithCrLf(before.*text).trimmed() != WithCrLf(now.*text).trimmed();
    };
    if (differs(&SheetEntries::instructions))
        return true;
    if (change.kind != SheetKind::Structured)
        return differs(&SheetEntries::medications) || differs(&SheetEntries::checkUpTo)
            || differs(&SheetEntries::checkUpInOn);
    return change.save == SheetSave::AndPrint
        && (differs(&SheetEntries::checkUpTo) || FollowUpText(before.checkUpInOn) != FollowUpText(now.checkUpInOn));
}

template <typename Line>
RecordField<DischargeSheet> LinesField(const QString &label, QList<Line> SheetEntries::*lines,
                                       const QList<QString Line::*> &cells, const QList<QString Line::*> &codes)
{
    const auto join = [lines](const DischargeSheet &sheet, const QList<QString Line::*> &parts, const auto &asText) {
        QStringList texts;
        for (const Line &line : sheet.entries.*lines) {
            QStringList each;
            for (const auto part : parts)
                each.append(line.*part);
            texts.append(asText(each));
        }
        return texts.join(u'\n');
    };
    const auto readable = [](const QStringList &texts) { return texts.join(u' ').simplified(); };
    return {.label = label,
            .text = [=](const DischargeSheet &sheet) { return join(sheet, cells + codes, JoinedText); },
            .take = [lines](DischargeSheet &sheet,
                            const DischargeSheet &from) { sheet.entries.*lines = from.entries.*lines; },
            .shown = [=](const DischargeSheet &sheet) { return join(sheet, cells, readable); }};
}

}

SheetKind ChooseSheet(const Settings &settings, SheetOpener opener)
{
    if (settings.IsSite(Site::TOLBX) && opener != SheetOpener::CaseRateOrder)
        return SheetKind::TwoSaves;
    return settings.NewDischargeMedication ? SheetKind::Structured : SheetKind::Plain;
}

bool HasMedicationsText(const Settings &settings)
{
    return ChooseSheet(settings, SheetOpener::Census) != SheetKind::Structured;
}

Result GetPatientsGoingHome(Station &station)
{
    return station.database.Call(u"STATION..sp_Nurse_Get_Patient_ForDischargeInstructions_MedicationSheet"_s,
                                 station.id);
}

DischargeSheet ReadDischargeSheet(Station &station, SheetKind kind, const QString &admission)
{
    const Result found = ReadRecord(station, admission);
    // Medicines and appointments as lines. A sheet of texts only prints them, and does without where the hospital's
    // procedure is an older one.
    const bool hasLines
        = station.settings.NewDischargeMedication && (kind == SheetKind::Structured || found.HasColumn(u"FoodAllergy"));
    DischargeSheet sheet;
    SheetEntries &entries = sheet.entries;
    if (!found.IsEmpty()) {
        const Row record = found.First();
        sheet.head = SheetHead{.civilStatus = record.Text(u"CivilStatus"),
                               .sex = record.Text(u"Sex"),
                               .age = record.Text(u"Age"),
                               .physician = record.Text(u"Physician"),
                               .finalDiagnosis = record.Text(u"FinalDiagnosis")};
        sheet.transNum = record.Integer(u"TransNum");
        entries.instructions = record.Text(u"Instructions");
        // The structured sheet has lines for them, and its procedure perhaps no such column
        if (kind != SheetKind::Structured || found.HasColumn(u"Medications"))
            entries.medications = record.Text(u"Medications");
        entries.checkUpTo = record.Text(u"CheckUpTo");
        entries.checkUpInOn = DayText(record, u"CheckUpInOn");
        if (hasLines) {
            entries.diet = found.HasColumn(u"Diet") ? record.Text(u"Diet") : QString();
            entries.foodAllergy = record.Text(u"FoodAllergy");
            entries.drugAllergy = record.Text(u"DrugAllergy");
            entries.agencyReferral = record.Text(u"AgencyReferral");
            entries.activity = record.Text(u"Activity");
        }
    }
    if (hasLines) {
        entries.medicines = LoadDischargeMedications(station, admission);
        entries.appointments = LoadReturnAppointments(station, admission);
    }
    return sheet;
}

QList<RecordField<DischargeSheet>> SheetFields()
{
    QList<RecordField<DischargeSheet>> fields;
    const std::pair<QString, QString SheetEntries::*> texts[] = {{u"Instructions"_s, &SheetEntries::instructions},
                                                                 {u"Medications"_s, &SheetEntries::medications},
                                                                 {u"Check-up to"_s, &SheetEntries::checkUpTo},
                                                                 {u"Check-up on"_s, &SheetEntries::checkUpInOn},
                                                                 {u"Diet"_s, &SheetEntries::diet},
                                                                 {u"Food allergy"_s, &SheetEntries::foodAllergy},
                                                                 {u"Drug allergy"_s, &SheetEntries::drugAllergy},
                                                                 {u"Agency referral"_s, &SheetEntries::agencyReferral},
                                                                 {u"Activity"_s, &SheetEntries::activity}};
    for (const auto &[label, text] : texts) {
        fields.append({.label = label,
                       .text = [text](const DischargeSheet &sheet) { return WithCrLf(sheet.entries.*text).trimmed(); },
                       .take = [text](DischargeSheet &sheet,
                                      const DischargeSheet &from) { sheet.entries.*text = from.entries.*text; }});
    }
    using Medicine = TakeHomeMedicine;
    fields.append(LinesField<Medicine>(u"Medicines"_s, &SheetEntries::medicines,
                                       {&Medicine::drug, &Medicine::dose, &Medicine::frequency, &Medicine::duration,
                                        &Medicine::timeA, &Medicine::timeB, &Medicine::timeC, &Medicine::time,
                                        &Medicine::quantity, &Medicine::route, &Medicine::remarks},
                                       {}));
    using Appointment = ReturnAppointment;
    fields.append(LinesField<Appointment>(u"Appointments"_s, &SheetEntries::appointments,
                                          {&Appointment::doctor, &Appointment::specialization, &Appointment::clinic,
                                           &Appointment::date, &Appointment::remarks},
                                          {&Appointment::doctorId, &Appointment::specializationId}));
    return fields;
}

void SaveDischargeSheet(Station &station, const SheetChange &change)
{
    const SheetEntries &entered = change.entered;
    const bool isStructured = change.kind == SheetKind::Structured;
    // Medicines that are entered as lines replace those written as text. Until there is a line the text stays, or the
    // patient would go home without his medicines.
    const bool keepsText = HasMedicationsText(station.settings) || entered.medicines.isEmpty();

    QVariantList values{change.admission,
                        WithCrLf(entered.instructions).trimmed(),
                        keepsText ? WithCrLf(entered.medications).trimmed() : u""_s,
                        change.userId,
                        change.userId,
                        entered.checkUpTo.trimmed(),
                        entered.checkUpInOn.trimmed(),
                        IsEdited(change) ? u"True"_s : u"False"_s,
                        change.present.transNum};
    if (isStructured) {
        values += {entered.diet, entered.foodAllergy.trimmed(), entered.drugAllergy.trimmed(),
                   entered.agencyReferral.trimmed(), entered.activity.trimmed()};
    }
    station.database.CallWith(u"STATION..sp_Nurse_Update_DischargeInstructions_MedicationsSheet"_s, values);
    if (isStructured) {
        SaveDischargeMedications(station, change);
        SaveReturnAppointments(station, change);
    }
}
