#pragma once

#include "platform/database/Result.h"

#include <optional>

struct Station;

// The insurer's catalogues. A code that is not there is an answer; a look-up that fails is an error.

enum class CaseTag { None, First, Second };

// As the tables have it: "", "1", "2"
QString CaseTypeOf(CaseTag tag);
CaseTag TagOf(const QString &caseType);

// In whole amounts: that is how they are shown, and what the doctors' fees must reach
struct Shares {
    qint64 hospital = 0;
    qint64 professional = 0;

    bool operator==(const Shares &) const = default;
};

qint64 WholeAmount(Money amount);
QString ShareText(qint64 share);    // "12,400"; zero is empty

// What the insurer pays for a case. Without a name there is none.
struct CaseRate {
    QString name = {};
    Shares whole = {};
    Shares asSecond = {};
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
    QString description = {};    // with a case rate the insurer's, which may hold several wordings
    CaseRate rate = {};
    bool isKnown = false;
};
DiagnosisCode LookUpDiagnosis(Station &station, const QString &code);

// What the nurse chooses the final description from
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

// The active procedures with the key anywhere in code or description: RVSCODE, DESCRIPTION, UNIT, HospitalFee, PF
Result FindProcedures(Station &station, const QString &key);

// What the operating room has posted for an admission
namespace PostedProcedure {
enum Column { Code, Description, Unit, Date, HospitalFee, ProfessionalFee, CaseRate };
}
Result ReadPostedProcedures(Station &station, const QString &admission);

// In capitals, unless the hospital keeps its descriptions as they are written
QString AsDescribed(const Station &station, const QString &text);
