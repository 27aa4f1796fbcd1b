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

Records ReadRecords(Database &database, const PatientProfile &whose, const Result &admission)
{
    Records records{{Record::Admission, admission}};
    if (!IsOutPatientNumber(whose.admission))
        records[Record::History]
            = database.Query(u"SELECT ADMDiagnosis, ChiefComplaint, BriefHistory, PhysicalExamination FROM "
                             "PATIENT_DATA..tbPatientHistory WHERE IDNum = ?"_s,
                             whose.admission);
    records[Record::Profile]
        = database.Query(u"SELECT * FROM STATION..tbNurseProfile WHERE IDNum = ?"_s, whose.admission);
    records[Record::Allergies]
        = database.Query(u"SELECT * FROM PATIENT_DATA..tbMasterAllergies WHERE HospNum = ?"_s, whose.hospitalNumber);
    return records;
}

// One row always: without an entry the course is empty
Result ReadCourseInTheWard(Station &station, const QString &admission)
{
    return station.database.Query(
        u"SELECT ISNULL((SELECT TOP 1 ACTION FROM STATION..tbCourseWard WHERE IDNum = ?), '') AS ACTION"_s, admission);
}

// Written before the hospital used its table, it is shown nowhere, and stays in the profile's own row
void KeepEarlierCourse(Station &station, PatientProfile &profile)
{
    QString &course = profile.texts[u"txtCourseWard"];
    const Result own = station.database.Query(u"SELECT CourseWard FROM STATION..tbNurseProfile WHERE IDNum = ?"_s,
                                              profile.admission);
    const bool isUnused = ReadCourseInTheWard(station, profile.admission).First().Text(u"ACTION").isEmpty();
    if (course.isEmpty() && isUnused && !own.IsEmpty())
        course = own.First().Text(u"CourseWard");
}

// Other programs store a box's code with blanks or in small letters. One that no box stands for stays as it is.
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
            // A hospital may keep no review of systems: the texts of the profile that its procedure does not write
            const bool isReview = place.record == Record::Profile && place.argument == 0;
            if (!has(place) || (isReview && !records.at(place.record).HasColumn(place.column)))
                continue;
            // A history that began with another entry, such as the height, has no text yet to replace the profile's
            if (!records.at(place.record).First().IsNull(place.column))
                profile.texts[field.name] = records.at(place.record).First().Text(place.column);
        }
        if (has(field.boxes.place))
            profile.codes[field.boxes.name] = ReadCodes(records.at(field.boxes.place.record).First(), field.boxes);
    }
}

// Other programs also have codes of their own, and no allergy may go unseen for that
void NameUnknownAllergies(PatientProfile &profile, const ProfileField &field)
{
    QStringList unknown;
    for (const QString &code : profile.codes[field.boxes.name]) {
        if (!field.boxes.codes.split(u'|').contains(code))
            unknown.append(code.trimmed());
    }
    if (field.boxes.place.record != Record::Allergies || unknown.isEmpty())
        return;
    QString &others = profile.texts[field.name];
    others = u"Allergy codes: %1\n%2"_s.arg(unknown.join(u", "_s), others).trimmed();
}

// The codes as the columns take them, from the first one on; a code too many is a failure and none is dropped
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

// Sets the columns of a record that no procedure writes
void Update(Station &station, const QString &statement, Record record, const PatientProfile &profile)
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

// The codes stand in the order of the boxes, those without a box last
void Tick(QStringList &codes, const QString &code, bool isTicked, QStringView order)
{
    if (!isTicked)
        codes.removeAll(code);
    else if (!codes.contains(code))
        codes.append(code);
    const QList<QStringView> boxes = order.split(u'|');
    std::stable_sort(codes.begin(), codes.end(), [&boxes](const QString &one, const QString &other) {
        return size_t(boxes.indexOf(one)) < size_t(boxes.indexOf(other));
    });
}

}

PatientProfile ReadPatientProfile(Station &station, const QString &admission)
{
    Database &database = station.database;
    const Result found = GetAdmission(station, admission);
    if (found.IsEmpty())
        throw Refused(AdmissionNotFound(admission.trimmed()));
    PatientProfile profile{found.First().Trimmed(u"IDNum"), found.First().Trimmed(u"HospNum"), {}, {}};
    Records records = ReadRecords(database, profile, found);
    if (station.settings.UseCourseWardTable)
        records[Record::CourseWard] = ReadCourseInTheWard(station, profile.admission);
    Fill(profile, records);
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
                         Tick(profile.codes[group], code, from.codes[group].contains(code), order);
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
    QVariantList arguments(32, u""_s);
    arguments[0] = profile.hospitalNumber;
    arguments[1] = profile.admission;
    arguments[23] = DateTimeText(station.database.Now());
    arguments[24] = userId;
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
    allergies.insert(6, profile.texts[u"txtAllergyOthers"]);

    station.database.CallWith(u"STATION..Nurse_Save_Allergy"_s, allergies);
    station.database.CallWith(u"STATION..Nurse_Save_Profile"_s, arguments);
    Update(station, u"UPDATE PATIENT_DATA..tbPatientHistory SET %1 = ? WHERE IDNum = ?"_s, Record::History, profile);
}

void SaveReviewOfSystems(Station &station, const PatientProfile &profile)
{
    Update(station, u"UPDATE STATION..tbNurseProfile SET %1 = ? WHERE IDNum = ?"_s, Record::Profile, profile);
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
