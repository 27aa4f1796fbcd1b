#include "AssessmentSlip.h"

#include "charges/posting/ChargeSlip.h"
#include "data/Station.h"
#include "platform/database/Database.h"

namespace {

Report SlipReport(Station &station, const Patient &patient, const AssessmentSlip &slip, const Result &lines)
{
    Money total;
    for (const Row &line : lines)
        total += line.Amount(u"Amount");
    Report report{u"Assessment_Slip_BlankForm"_s,
                  {
                      {u"Number"_s, slip.number},
                      {u"Total"_s, QVariant::fromValue(total)},
                      {u"RequestingDoctor"_s, lines.First().Trimmed(u"Doctor")},
                      {u"Summary"_s, slip.remarks},
                      {u"ShowsLineRemarks"_s, station.settings.AssessmentRemarksPerColumn},
                      {u"AssessedBy"_s, slip.assessedBy},
                      {u"PrintedBy"_s, slip.printedBy},
                  }};
    AddSlipFacts(report, station, patient, slip.moment, slip.isReprint);
    report.AddRows(u"Lines"_s, lines);
    return report;
}

}

QString AssessmentSavedUnder(const QString &number)
{
    return u"The assessment was saved under number %1. Do not enter it again."_s.arg(number);
}

bool ShowAssessmentSlip(Station &station, QWidget *parent, const Patient &patient, const AssessmentSlip &slip)
{
    station.database.Call(u"STATION..sp_Nurse_PrintAssessment"_s, slip.number);    // for the hospital's other programs
    const Result lines = station.database.Call(u"STATION..Quorvin_GetAssessment"_s, patient.admission, slip.number);
    if (lines.IsEmpty())
        return false;
    const Report report = SlipReport(station, patient, slip, lines);
    if (slip.isReprint)
        ShowReport(station, parent, report, u"Reprint Assessment Slip"_s);
    else
        ShowReport(station, parent, report, u"Print Assessment Slip"_s, {.outcome = AssessmentSavedUnder(slip.number)});
    return true;
}
