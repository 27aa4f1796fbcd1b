#include "frmAssessmentClinical.h"

#include "AssessmentRules.h"
#include "data/DepartmentCodes.h"

namespace {

const AssessmentTexts texts{
    .saveAgain
    = u"You have entered invalid user informtion. Entered charges were not saved. \nAre you sure you want to "
      "save these charges?"_s,
    .revokedNoReprint = u"Can't reprint this asssessment because it is already revoked."_s,
    .alreadyRevoked = u"Can't revoke this asssessment. It is already been REVOKED."_s,
    .alreadyProcessed = u"Can't revoke this assessment. It is already been PROCESSED BY the CASHIER."_s,
    .revokeAgain = u"Selected Assessment(s) were not revoked. \nAre you sure you want to revoke this Assessment(s)?"_s,
    .noRightToRevoke = u"Sorry, you don't have access right to revoke Assessment(s)."_s,
};

bool IsPharmacyRow(const ChargeLine &line)
{
    return line.department == Dept::Pharmacy;
}

bool HasMixedPharmacyItems(const QList<ChargeLine> &lines)
{
    const auto isOther = [](const ChargeLine &line) { return !line.department.isEmpty() && !IsPharmacyRow(line); };
    return std::ranges::any_of(lines, IsPharmacyRow) && std::ranges::any_of(lines, isOther);
}

}

frmAssessmentClinical::frmAssessmentClinical(Station &station, const Patient &patient, QWidget *parent)
    : AssessmentSheet(station, patient, u"Assessment Entry For Clinical Department"_s, AssessmentKind::Clinical, texts,
                      parent)
{
    Open(ClinicalAssessmentRules(m_station, m_patient));
}

bool frmAssessmentClinical::ConfirmSave()
{
    if (!m_station.settings.SeparatePHAssessment || !HasMixedPharmacyItems(Lines()))
        return true;
    TellRefusal(this, u"Please don't mix Pharmacy items with other revenues."_s);
    return false;
}

FurtherValues frmAssessmentClinical::EntryValues(const std::optional<Doctor> &doctor)
{
    return [doctor](const ChargeLine &line) {
        QVariantList values{line.remarks, line.specimen};    // empty, never NULL, which would mark a cash line
        if (doctor)
            values << doctor->Code << doctor->CompleteName;
        return values;
    };
}

NumberFor frmAssessmentClinical::Numbering(const QList<ChargeLine> &lines) const
{
    return m_station.settings.SeparatePHAssessment && std::ranges::all_of(lines, IsPharmacyRow)
        ? NumberFor::PharmacyAssessment
        : NumberFor::ClinicalAssessment;
}

QString frmAssessmentClinical::SlipRemarks(const QList<Remark> &remarks, bool isReprint) const
{
    if (isReprint && m_station.settings.AssessmentRemarksPerColumn)
        return {};
    QStringList pieces;
    for (const Remark &remark : remarks)
        pieces.append(u"FOR %1: %2"_s.arg(remark.department, remark.text));
    return pieces.join(u", "_s).trimmed();
}
