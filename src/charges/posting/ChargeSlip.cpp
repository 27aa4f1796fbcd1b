#include "ChargeSlip.h"

#include "charges/packages/Packages.h"
#include "components/PatientSearch.h"
#include "data/Insurance.h"
#include "data/Rates.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/messages/Messages.h"
#include "platform/text/Formats.h"
#include "startup/ActingUser.h"
#include "window/ReportPatient.h"

namespace {

QString PatientPayType(Station &station, const QString &admission)
{
    const auto patientClass = FindPatientClass(station, admission);
    return patientClass == u"P" ? u"PAY PATIENT"_s : patientClass == u"S" ? u"SERVICE PATIENT"_s : QString();
}

QString GetOldHospNum(Station &station, const QString &hospitalNumber)
{
    return station.database.Value(u"SELECT PATIENT_DATA.dbo.fn_GetOldHospNum(?) AS OldHospNum"_s, hospitalNumber)
        .toString();
}

// Each package as one line with its name and total
QList<SlipLine> FoldPackages(Station &station, const QList<SlipLine> &lines)
{
    QList<SlipLine> folded;
    for (const SlipLine &line : lines) {
        const auto package = std::ranges::find(folded, line.package, &SlipLine::package);
        if (line.package.isEmpty())
            folded.append(line);
        else if (package != folded.end())
            package->amount += line.amount;
        else
            folded.append({{}, line.package, PackageName(station, line.package), 1, line.amount, line.package});
    }
    return folded;
}

SlipForm ChooseForm(const Settings &settings, QWidget *parent, const ChargeSlip &slip)
{
    if (settings.IsSite(Site::QRHC))
        return SlipForm::Discount;
    const QString question = slip.isReprint ? u"Reprint Charge Slip. [YES] Preprinted Form [NO] Blank Paper"_s
                                            : u"Print Charge Slip. [YES] Pre-printed Form [NO] Blank Paper"_s;
    return !settings.NurseNoPreprinted && Ask(parent, question, Icon::Information, u"Confirmation"_s, Answer::No)
        ? SlipForm::Preprinted
        : SlipForm::BlankPaper;
}

}

SlipLine ToSlipLine(const ChargeLine &line)
{
    return {line.department, line.code, line.description, line.quantity.value_or(0), line.Amount(), line.package};
}

void AddSlipFacts(Report &report, Station &station, const Patient &patient, const QDateTime &moment, bool isReprint)
{
    AddPatient(report, PatientNow(station, patient));
    const Membership insured = GetMembership(station, patient.admission);
    report.values.insert({
        {u"Copy"_s, isReprint ? u"REPRINTED COPY"_s : u"ORIGINAL COPY"_s},
        {u"Posted"_s, DateTimeText(moment)},
        {u"Company"_s, patient.PatientCompanyName},
        {u"Membership"_s, insured.member},
        {u"AdmissionType"_s, insured.admissionType},
        {u"Station"_s, station.id},
    });
}

QString SignedBy(const ActingUser &user)
{
    return u"(%1) %2"_s.arg(user.id, user.name);
}

Report ChargeSlipReport(Station &station, const Patient &patient, const ChargeSlip &slip, SlipForm form)
{
    QList<QVariantList> rows;
    Money total;
    for (const SlipLine &line :
         station.settings.OnlyShowPackageCSlip ? FoldPackages(station, slip.lines) : slip.lines) {
        rows.append({line.department, line.code, line.description, PlainNumber(line.quantity),
                     QVariant::fromValue(line.amount)});
        total += line.amount;
    }
    Report report{form == SlipForm::Preprinted ? u"Charge_Slip_New"_s : u"Charge_Slip_BlankForm"_s,
                  {
                      {u"SlipNumber"_s, slip.number},
                      {u"Total"_s, QVariant::fromValue(total)},
                      {u"PostedBy"_s, slip.postedBy},
                      {u"PrintedBy"_s, slip.printedBy},
                  }};
    AddSlipFacts(report, station, patient, slip.moment, slip.isReprint);
    report.AddRows(u"Lines"_s,
                   Result({u"Department"_s, u"Code"_s, u"Description"_s, u"Quantity"_s, u"Amount"_s}, rows));
    if (form == SlipForm::Discount) {
        report.name = u"Charge_Slip_Discount"_s;
        report.values.insert({{u"PayType"_s, PatientPayType(station, patient.admission)},
                              {u"OldHospitalNumber"_s, GetOldHospNum(station, patient.hospitalNumber)},
                              {u"AdmittingDoctor"_s, patient.admittingDoctor.CompleteName}});
    }
    return report;
}

QString SavedUnder(const QString &slip)
{
    return u"The charges were saved under slip %1. Do not enter them again."_s.arg(slip);
}

void StageSlip(Station &station, const QString &admission, const QString &slip)
{
    station.database.Call(u"STATION..sp_Nurse_ReprintChargeSlip"_s, slip, station.id, admission);
}

void PrintChargeSlip(Station &station, QWidget *parent, const Patient &patient, const ChargeSlip &slip)
{
    const Report report = ChargeSlipReport(station, patient, slip, ChooseForm(station.settings, parent, slip));
    if (slip.isReprint)
        ShowReport(station, parent, report, u"Reprint ChargeSlip"_s);
    else
        ShowReport(station, parent, report, u"Print ChargeSlip"_s, {.outcome = SavedUnder(slip.number)});
}
