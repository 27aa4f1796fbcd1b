#include "frmCashAssessment.h"

#include "AssessmentRules.h"
#include "data/Procedures.h"

namespace {

const AssessmentTexts texts{
    .saveAgain = u"Selected charge(s) will not be saved. \nAre you sure you want to save these Charge(s)?"_s,
    .revokedNoReprint = u"You can't reprint this assessment because it's already revoked."_s,
    .alreadyRevoked = u"Can't revoke this assessment. It is already been REVOKED."_s,
    .alreadyProcessed = u"Can't revoke this assessment. It is already been PROCESSED by the CASHIER."_s,
    .revokeAgain = u"Selected assessment(s) will not be revoked. \nAre you sure you want to revoke this assessment?"_s,
    .noRightToRevoke = u"Sorry, you don't have access right to revoke assessments."_s,
};

}

frmCashAssessment::frmCashAssessment(Station &station, const Patient &patient, QWidget *parent)
    : AssessmentSheet(station, patient, u"Cash Assessment Entry"_s, AssessmentKind::Cash, texts, parent)
{
    Open(CashAssessmentRules(m_station));
}

bool frmCashAssessment::ConfirmSave()
{
    return Ask(
        this,
        u"Please verify that the item(s) entered are true and correct. Especially the Department Code and the Item "
        "Code of the Procedure/Item.\nDo you want to proceed in saving these charge(s)?"_s,
        Icon::Information, u"Important Message"_s);
}

// The STAT answer, a null for the specimen, the doctor: as many of them as the hospital's procedure takes
FurtherValues frmCashAssessment::EntryValues(const std::optional<Doctor> &doctor)
{
    constexpr int upToStat = 11;
    const int room = GetProcParamCount(m_station, u"sp_Nurse_AssessmentEntry"_s) - upToStat;
    QVariantList afterStat;
    if (room > 0)
        afterStat.append(QVariant());
    if (room > 1 && doctor)
        afterStat.append(doctor->Code);
    const QString notStat = m_station.settings.isstat ? u"N"_s : u""_s;
    return [=](const ChargeLine &line) { return QVariantList{line.isStat ? u"Y"_s : notStat} + afterStat; };
}

bool frmCashAssessment::IsReprintBarred(const Row &line) const
{
    return line.Trimmed(AssessedColumn::Status) == u"REVOKED";
}
