#pragma once

#include "platform/database/Result.h"

#include <optional>

struct Station;

// The insurer's catalogues of diagnoses and procedures. A look-up answers also for a code that is not there; it throws
// only when the catalogue cannot be read.

enum class CaseTag { None, First, Second };

// As the tables have it: "", "1", "2"
QString CaseTypeOf(CaseTag tag);
CaseTag TagOf(const QString &caseType);

// What the insurer pays for a case to the hospital and to its doctors. In whole amounts, as they are shown, and as the
// doctors' fees are compared with them.
struct Shares {
    qint64 hospital = 0;
    qint64 professional = 0;

    bool operator==(const Shares &) const = default;
};

qint64 WholeAmount(Money amount);
QString ShareText(qint64 share);    // "12,400"; zero is empty

// What the insurer pays for a diagnosis or a procedure. Where it pays no case rate, the name is empty.
struct CaseRate {
    QString name = {};
    Shares whole = {};       // as the first, or only, case rate of an admission
    Shares asSecond = {};    // beside another one
    bool allowsSecond = false;

    bool Exists() const { return !name.isEmpty(); }
    bool Allows(CaseTag tag) const
    {
        return tag == CaseTag::None || (tag == CaseTag::Second ? allowsSecond : Exists());
    }
    Shares SharesAs(CaseTag tag) const { return tag == CaseTag::Second ? asSecond : whole; }
    bool operator==(const CaseRate &) const = default;
};

struct DiagnosisCode {
    QString code;
    QString description = {};    // with a case rate the insurer's, perhaps several wordings with ";" between them
    CaseRate rate = {};
    bool isKnown = false;
};
DiagnosisCode LookUpDiagnosis(Station &station, const QString &code);

// The descriptions of a diagnosis among which the nurse chooses the final one
struct Wordings {
    QStringList texts;
    bool needsChoice = false;
};
Wordings ReadWordings(Station &station, const DiagnosisCode &diagnosis);

struct ProcedureCode {
    QString code;
    QString description = {};    // empty for a code that is not known
    QString unit = {};
    CaseRate rate = {};
};
ProcedureCode LookUpProcedure(Station &station, const QString &code);

// The active procedures with the key anywhere in code or description: RVSCODE, DESCRIPTION, UNIT, Amount,
// and PF, the doctors' share of it
Result FindProcedures(Station &station, const QString &key);

// What the operating room has posted for an admission
namespace PostedProcedure {
enum Column { Code, Description, Unit, Date, HospitalFee, ProfessionalFee, CaseRate };
}
Result ReadPostedProcedures(Station &station, const QString &admission);

// In capitals, unless the hospital keeps its descriptions as they are written
QString AsDescribed(const Station &station, const QString &text);
