#include "Coding.h"

#include "platform/messages/Refusal.h"

#include <algorithm>

namespace {

constexpr int longestFinalDiagnosis = 1000;    // as the hospital stores it

}

void CodingRow::SetDiagnosis(const DiagnosisCode &diagnosis)
{
    icd = diagnosis.code;
    icdDescription = diagnosis.description;
    icdRate = diagnosis.rate;
    if (rvs.isEmpty())
        SetTag(tag);
}

void CodingRow::ClearDiagnosis()
{
    SetDiagnosis({});
    if (IsEmpty())
        *this = {};
}

void CodingRow::SetProcedure(const ProcedureCode &procedure)
{
    rvs = procedure.code;
    rvsDescription = procedure.description;
    unit = procedure.unit;
    rvsRate = procedure.rate;
    SetTag(tag);
}

void CodingRow::ClearProcedure()
{
    SetProcedure({});
    operationDate.clear();
    if (!Rate().Allows(tag))
        SetTag(CaseTag::None);
}

void CodingRow::SetTag(CaseTag newTag)
{
    tag = newTag;
    shares = Rate().SharesAs(tag);
}

bool TagRow(Coding &coding, int row, CaseTag tag)
{
    if (!coding[row].Rate().Allows(tag))
        return false;
    for (CodingRow &other : coding) {
        // A row without a tag gets the catalogue's shares again, in place of the fees that were posted
        if (tag != CaseTag::None && (other.tag == tag || other.tag == CaseTag::None))
            other.SetTag(CaseTag::None);
    }
    coding[row].SetTag(tag);
    return true;
}

std::optional<Shares> TaggedShares(const Coding &coding, CaseTag tag)
{
    const auto tagged = std::ranges::find(coding, tag, &CodingRow::tag);
    return tagged == coding.end() ? std::nullopt : std::optional(tagged->shares);
}

Shares TotalShares(const Coding &coding)
{
    Shares total;
    for (const CodingRow &row : coding) {
        if (row.tag == CaseTag::None)
            continue;
        total.hospital += row.shares.hospital;
        total.professional += row.shares.professional;
    }
    return total;
}

bool HasDiagnosis(const Coding &coding)
{
    return std::ranges::any_of(coding, [](const CodingRow &row) { return !row.icd.isEmpty(); });
}

QString FinalDiagnosisText(const Coding &coding)
{
    QStringList texts;
    for (const CodingRow &row : coding) {
        if (!row.icd.isEmpty() && !row.icdDescription.isEmpty())
            texts.append(row.icdDescription);
    }
    const QString text = texts.join(u"; "_s);
    if (text.size() > longestFinalDiagnosis)
        throw Refused({u"The final diagnoses are too long: there is room for %1 characters, and together they have %2. "
                       "Nothing was saved. Please shorten their descriptions."_s.arg(longestFinalDiagnosis)
                           .arg(text.size())});
    return text;
}

QString DescribeCoding(const Coding &coding)
{
    QStringList texts;
    for (const CodingRow &row : coding) {
        QStringList descriptions{row.icdDescription, row.rvsDescription};
        descriptions.removeAll(QString());
        const QString tag = row.tag == CaseTag::None ? QString() : u" (case rate %1)"_s.arg(CaseTypeOf(row.tag));
        if (!row.IsEmpty())
            texts.append(descriptions.join(u", "_s) + tag);
    }
    return texts.join(u"; "_s);
}
