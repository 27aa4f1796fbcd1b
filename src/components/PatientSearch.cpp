#include "PatientSearch.h"

#include "data/Account.h"
#include "data/Admissions.h"
#include "data/Names.h"
#include "data/Station.h"
#include "platform/database/Database.h"

namespace {

Doctor ReadDoctor(const Row &row, const QString &role)
{
    const QString code = row.Trimmed(role + u"Code"_s);
    return {code, code.isEmpty() ? QString() : row.Trimmed(role + u"Name"_s)};
}

// Who pays, as the chart shows it: "PERSONAL" or a company, and behind a slash who pays the second account
QString AccountDescription(const Row &row)
{
    const auto owner = [&row](const QString &number, const QString &company) {
        return row.Trimmed(number) == row.Trimmed(u"HospNum") ? u"PERSONAL"_s : row.Trimmed(company);
    };
    QString text = owner(u"AccountNum"_s, u"Company"_s);
    if (!row.Trimmed(u"AccountNumII").isEmpty())
        text += u'/' + owner(u"AccountNumII"_s, u"CompanyII"_s);
    return text;
}

void ReadPerson(Patient &patient, const Row &row)
{
    patient.lastName = row.Trimmed(u"LastName");
    patient.firstName = row.Trimmed(u"FirstName");
    patient.middleName = row.Trimmed(u"MiddleName");
    patient.name = FullName(row);
    patient.sex = row.Trimmed(u"Sex");
    patient.civilStatus = row.Trimmed(u"CivilStatus");
    patient.birthDate = row.Moment(u"BirthDate").date();
    patient.age = AgeWithUnit(row.Moment(u"AdmDate").date(), patient.birthDate);
    patient.address = row.Trimmed(u"Address");
    patient.birthPlace = row.Trimmed(u"BirthPlace");
    patient.nationality = row.Trimmed(u"Nationality");
    patient.religion = row.Trimmed(u"Religion");
    patient.spouse = row.Trimmed(u"SpouseName");
    patient.father = row.Trimmed(u"FatherName");
    patient.mother = row.Trimmed(u"MotherName");
    patient.bloodType = row.Trimmed(u"BloodType");
    patient.accountNumber = row.Trimmed(u"PersonAccountNum");
}

void ReadAdmission(Patient &patient, const Row &row)
{
    patient.admitted = row.Moment(u"AdmDate");
    patient.discharged = row.Moment(u"DcrDate");
    patient.billed = row.Moment(u"BillingDate");
    patient.mannerOfAdmission = row.Trimmed(u"HowAdmitted");
    patient.room = row.Trimmed(u"RoomID");
    patient.stationId = row.Trimmed(u"StationID");
    patient.accommodation = row.Trimmed(u"Accomodation");
    patient.roomRate = row.Amount(u"RoomRate");
    patient.PatientRoomClass = patient.PatientRateClass = row.Trimmed(u"RoomClassID");

    const QString payer = row.Trimmed(u"AccountNum");
    patient.payerAccount = payer.isEmpty() ? patient.hospitalNumber : payer;
    const bool isPersonal = patient.payerAccount == patient.hospitalNumber;
    patient.PatientCompanyName = isPersonal ? u"PERSONAL"_s : row.Trimmed(u"Company");
    patient.account = AccountDescription(row);

    patient.attendingDoctor1 = ReadDoctor(row, u"Attending1"_s);
    patient.attendingDoctor2 = ReadDoctor(row, u"Attending2"_s);
    patient.admittingDoctor = ReadDoctor(row, u"Admitting"_s);
    patient.referringDoctor = ReadDoctor(row, u"Referring"_s);

    patient.admittingDiagnosis = row.Trimmed(u"ADMDiagnosis");
    patient.chiefComplaint = row.Trimmed(u"ChiefComplaint");
    patient.admittingImpression = row.Trimmed(u"AdmittingImpression");
    patient.finalDiagnosis = row.Trimmed(u"FinalDiagnosis");
    patient.height = row.Trimmed(u"Height");
    patient.weight = row.Trimmed(u"Weight");
    patient.diet = row.Trimmed(u"Diet");
    patient.dietId = row.Trimmed(u"DietID");
    patient.package = row.Trimmed(u"Package");
    patient.admissionType = row.Trimmed(u"AdmissionType");
    patient.isVip = row.Flag(u"isVIP");
    patient.transplantId = row.Trimmed(u"TransplantID");
    patient.dialysisId = row.Trimmed(u"DialysisID");
}

void ReadCover(Patient &patient, const Row &row)
{
    patient.OkeyLab = row.Flag(u"OkeyLab");
    patient.OkeyXray = row.Flag(u"OkeyXray");
    patient.OkeyUltra = row.Flag(u"OkeyUltra");
    patient.OkeyCT = row.Flag(u"OkeyCT");
    patient.OkeyMRI = row.Flag(u"OkeyMRI");
    patient.OkeyPT = row.Flag(u"OkeyPT");
    patient.OkeyHS = row.Flag(u"OkeyHS");
    patient.OkeyRTS = row.Flag(u"OkeyRTS");
    patient.OkeyNU = row.Flag(u"OkeyNU");
    patient.OkeyAU = row.Flag(u"OkeyAU");
    patient.OkeyPH = row.Flag(u"OkeyPH");
    patient.OkeyCS = row.Flag(u"OkeyCS");
    patient.OkeyNS = row.Flag(u"OkeyNS");
    if (!row.IsNull(u"Philhealth"))
        patient.philhealth = row.Trimmed(u"Philhealth");
    patient.isNBB = row.Trimmed(u"isNBB") == u"Y";
}

}

std::optional<Patient> FindPatient(Station &station, const QString &admission)
{
    const Result found = GetAdmission(station, admission);
    if (found.IsEmpty())
        return std::nullopt;
    const Row row = found.First();
    Patient patient;
    patient.admission = row.Trimmed(u"IDNum");
    patient.hospitalNumber = row.Trimmed(u"HospNum");
    ReadPerson(patient, row);
    ReadAdmission(patient, row);
    ReadCover(patient, row);
    return patient;
}

Patient UnknownPatient(const QString &admission, const QString &hospitalNumber)
{
    Patient patient;
    patient.admission = admission.trimmed();
    patient.hospitalNumber = hospitalNumber.trimmed();
    return patient;
}

Patient RequirePatient(Station &station, const QString &admission)
{
    const auto patient = FindPatient(station, admission);
    if (!patient)
        throw Refused(AdmissionNotFound(admission));
    return *patient;
}

Patient PatientNow(Station &station, const Patient &patient)
{
    return FindPatient(station, patient.admission).value_or(patient);
}

QString AgeWithUnit(const QDate &day, const QDate &birthDate)
{
    if (!birthDate.isValid())
        return {};
    const int months
        = (day.year() - birthDate.year()) * 12 + day.month() - birthDate.month() - (day.day() < birthDate.day());
    if (months >= 24)
        return u"%1 yr/s"_s.arg(months / 12);
    return months > 0 ? u"%1 mo/s"_s.arg(months) : u"%1 day/s"_s.arg(birthDate.daysTo(day));
}
