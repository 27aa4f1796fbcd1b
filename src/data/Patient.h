#pragma once

#include "platform/text/Literals.h"
#include "platform/text/Money.h"

#include <QDateTime>

inline bool IsOutPatientNumber(const QString &admission)
{
    return admission.trimmed().endsWith(u'B', Qt::CaseInsensitive);
}

struct Doctor {
    QString Code;
    QString CompleteName;    // "Dizon, Ramon"; empty without a code
};

// One admission and the person it is about: the chart's patient, handed to every window over the chart. It is
// loaded whole; after a change it is loaded anew.
struct Patient {
    QString admission;    // an out-patient's number ends in "B"
    QString hospitalNumber;
    QString name;    // "LAST, FIRST MIDDLE"
    QString lastName, firstName, middleName;
    QString sex;    // "M" or "F"
    QString civilStatus;
    QString age;    // on admission, such as "45 yr/s"
    QDate birthDate;
    QString address, birthPlace, nationality, religion, spouse, father, mother;
    QString bloodType;

    QDateTime admitted;
    QDateTime discharged;    // invalid while in the hospital
    QDateTime billed;        // valid: the account is closed
    QString mannerOfAdmission;

    QString room, stationId, accommodation;
    Money roomRate;
    QString PatientRoomClass;    // for charges and assessments
    QString PatientRateClass;    // for examinations

    QString accountNumber;         // of the person
    QString payerAccount;          // of the admission: a company's, or his hospital number
    QString PatientCompanyName;    // "PERSONAL" or who pays
    QString account;               // the same, with who pays the second account, if any: "PERSONAL/Company"

    Doctor attendingDoctor1, attendingDoctor2, admittingDoctor, referringDoctor;

    QString admittingDiagnosis, chiefComplaint, admittingImpression, finalDiagnosis;
    QString height, weight;
    QString diet, dietId;

    std::optional<QString> philhealth;    // "0" for a visitor without the national insurance
    bool isNBB = false;                   // no balance billing
    QString package, admissionType;
    bool isVip = false;
    QString transplantId, dialysisId;    // "0" for none

    // Whether the account covers a department; without cover the patient pays in cash there
    bool OkeyLab = false, OkeyXray = false, OkeyUltra = false, OkeyCT = false, OkeyMRI = false, OkeyPT = false,
         OkeyHS = false, OkeyRTS = false, OkeyNU = false, OkeyAU = false, OkeyPH = false, OkeyCS = false,
         OkeyNS = false;

    // Nothing is recorded for an earlier day. The emergency room may have had him on the evening before.
    QDate FirstRecordDay() const { return admitted.date().addDays(-1); }

    bool IsOutPatient() const { return IsOutPatientNumber(admission); }
    QString ShownRoom() const { return IsOutPatient() ? u"ER/OPD"_s : room; }    // a visit has none
};
