#include "PatientProfile.h"

#include "ProfileFields.h"
#include "data/Account.h"
#include "data/Admissions.h"
#include "data/Patient.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"
#include "window/Report.h"
#include "window/ReportPatient.h"

#include <map>

namespace {

using Records = std::map<Record, Result>;

// The arguments of STATION..Nurse_Save_Profile that belong to no field, counted from 1 as in ProfilePlace
namespace ProfileArgument {
enum { HospitalNumber = 1, Admission, SavedAt = 24, SavedBy, Count = 32 };
}

// The hospital number may have been corrected, and a save under the new one may have added a row: that one goes first
Result ReadProfileRow(Database &database, const PatientProfile &whose)
{
    return database.Query(u"SELECT * FROM STATION..tbNurseProfile WHERE IDNum = ? "
                          "ORDER BY CASE WHEN HospNum = ? THEN 0 ELSE 1 END"_s,
                          whose.admission, whose.hospitalNumber);
}

Records ReadRecords(Database &database, const PatientProfile &whose, const Result &admission)
{
    Records records{{Record::Admission, admission}};
    if (!IsOutPatientNumber(whose.admission))
        records[Record::History]
            = database.Query(u"SELECT ADMDiagnosis, ChiefComplaint, BriefHistory, PhysicalExamination FROM "
                             "PATIENT_DATA..tbPatientHistory WHERE IDNum = ?"_s,
                             whose.admission);
    records[Record::Profile] = ReadProfileRow(database, whose);
    records[Record::Allergies]
        = database.Query(u"SELECT * FROM PATIENT_DATA..tbMasterAllergies WHERE HospNum = ?"_s, whose.hospitalNumber);
    return records;
}

QString ReadCourseInTheWard(Station &station, const QString &admission)
{
    return station.database.Value(u"SELECT TOP 1 ACTION FROM STATION..tbCourseWard WHERE IDNum = ?"_s, admission)
        .toString();
}

// A hospital that keeps the course in the ward in a table of its own may have kept it in the profile's row before. That
// text is shown nowhere, but saving the profile writes the whole row, and must not empty it.
void KeepEarlierCourse(Station &station, PatientProfile &profile)
{
    QString &course = profile.texts[u"txtCourseWard"];
    const Result own = ReadProfileRow(station.database, profile);
    const bool isUnused = ReadCourseInTheWard(station, profile.admission).isEmpty();
    if (course.isEmpty() && isUnused && !own.IsEmpty())
        course = own.First().Text(u"CourseWard");
}

// Other programs store a box's code with blanks or in small letters. A code that has no box stays as it is stored.
QStringList ReadCodes(const Row &row, const CheckBoxes &boxes)
{
    const QList<QStringView> known = boxes.codes.split(u'|');
    QStringList codes;
    for (int i = 1; i <= boxes.columns; ++i) {
        const QString stored = row.Text(boxes.place.column.toString() + QString::number(i));
        const QString code = stored.trimmed().toUpper();
        if (!code.isEmpty())
            codes.append(known.contains(code) ? code : stored);
    }
    return codes;
}

void Fill(PatientProfile &profile, const Records &records)
{
    const auto has = [&records](const ProfilePlace &place) {
        return records.contains(place.record) && !records.at(place.record).IsEmpty();
    };
    for (const ProfileField &field : ProfileFields()) {
        for (const ProfilePlace &place : field.places) {
            // The texts that the profile's procedure does not write are its review of systems, and not every hospital
            // has the columns for that
            const bool isReview = place.record == Record::Profile && place.argument == 0;
            if (!has(place) || (isReview && !records.at(place.record).HasColumn(place.column)))
                continue;
            // The last place holds, unless it has no text yet: the history's row may have begun with another entry,
            // such as the height
            if (!records.at(place.record).First().IsNull(place.column))
                profile.texts[field.name] = records.at(place.record).First().Text(place.column);
        }
        if (has(field.boxes.place))
            profile.codes[field.boxes.name] = ReadCodes(records.at(field.boxes.place.record).First(), field.boxes);
    }
}

// Other programs store allergies under codes that have no box here. They are named in the text, so that none goes
// unseen.
void NameUnknownAllergies(PatientProfile &profile, const ProfileField &field)
{
    if (field.boxes.place.record != Record::Allergies)
        return;
    QStringList unknown;
    for (const QString &code : profile.codes[field.boxes.name]) {
        if (!field.boxes.codes.split(u'|').contains(code))
            unknown.append(code.trimmed());
    }
    if (unknown.isEmpty())
        return;
    QString &others = profile.texts[field.name];
    others = u"Allergy codes: %1\n%2"_s.arg(unknown.join(u", "_s), others).trimmed();
}

// One code for each column, from the first on. More codes than columns are a failure, since none may be dropped.
QStringList PackCodes(const PatientProfile &profile, const ProfileField &field)
{
    QStringList codes = profile.codes[field.boxes.name];
    if (codes.size() > field.boxes.columns)
        throw std::runtime_error(
            u"%1 The record has only %2 places, and entries of other programs take some of them."_s.arg(field.label)
                .arg(field.boxes.columns)
                .toStdString());
    codes.resize(field.boxes.columns, u""_s);
    return codes;
}

// Stores the texts of a record that no procedure writes
void UpdateTexts(Station &station, const QString &statement, Record record, const PatientProfile &profile)
{
    QStringList columns;
    QVariantList values;
    for (const ProfileField &field : ProfileFields()) {
        for (const ProfilePlace &place : field.places) {
            if (place.record != record || place.argument > 0)
                continue;
            columns.append(place.column.toString());
            values.append(profile.texts[field.name]);
        }
    }
    values.append(profile.admission);
    station.database.QueryWith(statement.arg(columns.join(u" = ?, ")), values);
}

// Adds or removes a box's code. The codes stay in the order of the boxes, and those without a box come last.
void SetTicked(QStringList &codes, const QString &code, bool isTicked, QStringView order)
{
    if (!isTicked)
        codes.removeAll(code);
    else if (!codes.contains(code))
        codes.append(code);
    const QList<QStringView> boxes = order.split(u'|');
    std::stable_sort(codes.begin(), codes.end(), [&boxes](const QString &one, const QString &other) {
        return size_t(boxes.indexOf(one)) < size_t(boxes.indexOf(other));    // -1, without a box, is the largest
    });
}

}

PatientProfile ReadPatientProfile(Station &station, const QString &admission)
{
    const Result found = GetAdmission(station, admission);
    if (found.IsEmpty())
        throw Refused(AdmissionNotFound(admission.trimmed()));
    PatientProfile profile{found.First().Trimmed(u"IDNum"), found.First().Trimmed(u"HospNum"), {}, {}};
    Fill(profile, ReadRecords(station.database, profile, found));
    if (station.settings.UseCourseWardTable)
        profile.texts[u"txtCourseWard"] = ReadCourseInTheWard(station, profile.admission);
    return profile;
}

PatientProfile ReadPastProfile(Station &station, const Patient &patient)
{
    PatientProfile profile{patient.admission, patient.hospitalNumber, {}, {}};
    Fill(profile, ReadRecords(station.database, profile, GetAdmission(station, patient.admission)));
    for (const ProfileField &field : ProfileFields())
        NameUnknownAllergies(profile, field);
    return profile;
}

QList<RecordField<PatientProfile>> ProfileRecordFields()
{
    QList<RecordField<PatientProfile>> fields;
    for (const ProfileField &field : ProfileFields()) {
        const QStringView name = field.name, group = field.boxes.name, order = field.boxes.codes;
        if (!name.isEmpty())
            fields.append(
                {.label = field.label.toString(),
                 .text = [name](const PatientProfile &profile) { return WithCrLf(profile.texts[name].trimmed()); },
                 .take
                 = [name](PatientProfile &profile,
                          const PatientProfile &from) { profile.texts[name] = WithCrLf(from.texts[name].trimmed()); }});
        for (const QStringView each : order.split(u'|', Qt::SkipEmptyParts)) {
            const QString code = each.toString();
            fields.append(
                {.label = field.label.toString(),
                 .text = [group, code](
                             const PatientProfile &profile) { return FieldText(profile.codes[group].contains(code)); },
                 .take =
                     [group, code, order](PatientProfile &profile, const PatientProfile &from) {
                         SetTicked(profile.codes[group], code, from.codes[group].contains(code), order);
                     }});
        }
    }
    return fields;
}

QStringList Differences(const PatientProfile &one, const PatientProfile &other)
{
    QStringList labels;
    for (const ProfileField &field : ProfileFields()) {
        if (one.texts[field.name].trimmed() != other.texts[field.name].trimmed()
            || one.codes[field.boxes.name] != other.codes[field.boxes.name])
            labels.append(field.label.toString());
    }
    return labels;
}

void SavePatientProfile(Station &station, PatientProfile profile, const QString &userId)
{
    if (station.settings.UseCourseWardTable)
        KeepEarlierCourse(station, profile);
    QVariantList allergies{profile.hospitalNumber};
    QVariantList arguments(ProfileArgument::Count, u""_s);
    arguments[ProfileArgument::HospitalNumber - 1] = profile.hospitalNumber;
    arguments[ProfileArgument::Admission - 1] = profile.admission;
    arguments[ProfileArgument::SavedAt - 1] = DateTimeText(station.database.Now());
    arguments[ProfileArgument::SavedBy - 1] = userId;
    for (const ProfileField &field : ProfileFields()) {
        for (const ProfilePlace &place : field.places) {
            if (place.argument > 0)
                arguments[place.argument - 1] = profile.texts[field.name];
        }
        const QStringList codes = PackCodes(profile, field);
        for (int i = 0; i < codes.size(); ++i) {
            if (field.boxes.place.record == Record::Allergies)
                allergies.append(codes[i]);
            else
                arguments[field.boxes.place.argument - 1 + i] = codes[i];
        }
    }
    allergies.insert(6, profile.texts[u"txtAllergyOthers"]);    // the procedure takes it behind the fifth code

    station.database.CallWith(u"STATION..Nurse_Save_Allergy"_s, allergies);
    station.database.CallWith(u"STATION..Nurse_Save_Profile"_s, arguments);
    UpdateTexts(station, u"UPDATE PATIENT_DATA..tbPatientHistory SET %1 = ? WHERE IDNum = ?"_s, Record::History,
                profile);
}

void SaveReviewOfSystems(Station &station, const PatientProfile &profile)
{
    UpdateTexts(station, u"UPDATE STATION..tbNurseProfile SET %1 = ? WHERE IDNum = ?"_s, Record::Profile, profile);
}

void SaveCourseInTheWard(Station &station, const PatientProfile &profile, const QString &userId)
{
    station.database.Call(u"STATION..Nurse_Save_CourseWard"_s, profile.admission, profile.texts[u"txtCourseWard"],
                          userId);
}

QString FieldInWords(PatientProfile profile, QStringView name)
{
    const QList<ProfileField> fields = ProfileFields();
    const ProfileField &field = *std::ranges::find(fields, name, &ProfileField::name);
    NameUnknownAllergies(profile, field);
    const QList<QStringView> codes = field.boxes.codes.split(u'|'), captions = field.boxes.captions.split(u'|');
    QStringList words;
    for (const QString &code : profile.codes[field.boxes.name])
        words.append(captions.value(codes.indexOf(code)).toString());
    words.append(profile.texts[name].trimmed());
    words.removeAll(QString());
    return words.join(u", "_s);
}

Report PhysicalExamReport(const Patient &patient, const PatientProfile &profile)
{
    QVariantList findings;
    for (const ProfileField &field : ProfileSections()[PhysicalExamination].fields)
        findings.append(QVariantHash{{u"Label"_s, field.label.toString()}, {u"Text"_s, profile.texts[field.name]}});

    Report report{u"Physical_Exam"_s, {{u"Findings"_s, findings}}};
    AddPatient(report, patient);
    return report;
}
