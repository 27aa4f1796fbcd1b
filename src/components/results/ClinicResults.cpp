#include "ClinicResults.h"

#include "data/Station.h"
#include "platform/database/Database.h"

namespace {

constexpr QStringView bloodGasForm = u"A";
constexpr QStringView eegSection = u"A";

bool ViewPulmonary(const ResultViewing &viewing, const QString &request, const Report &report, const QString &caption)
{
    if (request.isEmpty())
        return true;
    const Result findings = viewing.station.database.Call(u"STATION..Quorvin_GetPulmonaryFindings"_s, request);
    return viewing.ShowFindings(report, findings, caption);
}

}

bool ViewBloodGas(const ResultViewing &viewing, const QString &request, const QString &formType)
{
    return formType != bloodGasForm || ViewPulmonary(viewing, request, {u"ABGResult"_s}, u"ABG RESULT"_s);
}

bool ViewPulmonaryWithNormalValues(const ResultViewing &viewing, const QString &request)
{
    const Report report{u"PulmoResult_ABG_WithNValues"_s, {{u"PrintedBy"_s, viewing.station.user.employeename}}};
    return ViewPulmonary(viewing, request, report, u"Pulmo Result"_s);
}

bool ViewNeurologyResult(const ResultViewing &viewing, const QString &fileNumber, const QString &section)
{
    if (fileNumber.isEmpty())
        return true;
    Database &database = viewing.station.database;
    const QString admission = viewing.patient.admission.trimmed();
    Report report{section == eegSection ? u"EEGReport"_s : u"EMG-NCVReport"_s};
    if (section != eegSection) {
        const auto table = [&](const QString &part) {
            return database.Call(u"STATION..Quorvin_GetNeurologyTable"_s, fileNumber, admission, part);
        };
        report.AddRows(u"Nerves"_s, table(u"NCV"_s));
        report.AddRows(u"Muscles"_s, table(u"EMG"_s));
    }
    return viewing.ShowFindings(report,
                                database.Call(u"STATION..Quorvin_GetNeurologyFindings"_s, fileNumber, admission),
                                u"Neurology Results Viewing"_s);
}
