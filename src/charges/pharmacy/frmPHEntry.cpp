#include "frmPHEntry.h"

#include "AntimicrobialNotice.h"
#include "MedicineChecks.h"
#include "PharmacyGates.h"
#include "components/PatientSearch.h"
#include "data/StationLog.h"
#include "platform/messages/Messages.h"

frmPHEntry::frmPHEntry(Station &station, const Patient &patient, const std::optional<Approval> &approval,
                       QWidget *parent)
    : RequestWindow(
        station, patient,
        {.profile = PharmacyProfile(station.settings),
         .saveGate = PharmacySaveGate(),
         .coverGate = PharmacyCoverGate(),
         .name = u"Pharmacy"_s,
         .retryQuestion = u"Entered request(s) will not be saved. \nDo you want to save and send the request(s)?"_s,
         .formCaption = u"PHARMACY REQUEST FORM"_s},
        approval, parent)
{
    setWindowTitle(u"Pharmacy Request Entry"_s);
    if (station.settings.ShowZPackage)
        AddButton(u"cmdZPackage"_s, u"Z-Package"_s, [this] { OfferZPackage(); });
}

std::optional<SaveTests::Test> frmPHEntry::TestCover(const QList<RequestLine> &lines)
{
    if (!AskIfCreditLimited(m_station, this, m_patient))
        return RequestWindow::TestCover(lines);
    Money total;
    for (const RequestLine &line : lines)
        total += line.Amount();
    const CreditLimit limit = AskPHCreditLimit(m_station, this, m_patient, total);
    if (limit == CreditLimit::Exceeded)
        return std::nullopt;
    return [this, total, limit] {
        return limit == CreditLimit::Kept ? CheckPHCreditLimit(m_station, m_patient, total) : std::nullopt;
    };
}

bool frmPHEntry::ValidateLicense(const QList<RequestLine> &lines, const Doctor &doctor)
{
    if (!m_station.settings.CheckS2LicenseForRegulatedDrugs)
        return true;
    for (const RequestLine &line : lines) {
        if (IsRegulatedDrug(m_station, line) && !HasDoctorS2License(m_station, doctor.Code)) {
            Tell(this,
                 u"Sorry, can't save regulated drug %1 because S2 License Number of Dr. %2 was not found.\n\n"
                 "Please contact the concerned doctor."_s.arg(line.description, doctor.CompleteName));
            return false;
        }
    }
    return true;
}

void frmPHEntry::FollowUp(const RequestLine &line, const QString &request, const ActingUser &user)
{
    if (!m_station.settings.AntimicrobialNotice)
        return;
    std::optional<AntimicrobialNotice> notice;
    for (const QString &item : CodesToCheck(m_station, line)) {
        notice = FindSixthDayNotice(m_station, m_patient.admission, request, item);
        if (notice)
            break;
    }
    if (!notice)
        return;
    const ReportOptions options{.printed = [&] { StampAntimicrobialPrint(m_station, request, user.id); },
                                .outcome = wereSent};
    if (ShowAntimicrobialNotice(m_station, this, PatientNow(m_station, m_patient), *notice, options)
        != ReportOutcome::Failed)
        TryWriteStationLog(m_station, m_patient.admission, u"PRINT ANTIBIOTIC:"_s + request, user.id);
}

void frmPHEntry::OfferZPackage()
{
    if (!Ask(this, u"Items under Z-Package will be automatically added to the list.\n\nDo you want to proceed?"_s))
        return;
    Tell(this,
         Entry().HasItems() ? u"Please don't mix Z-package items with regular items."_s
                            : u"No Z-package list is set up. Please enter the items one by one."_s);
}
