#include "AntimicrobialNotice.h"

#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"
#include "window/ReportPatient.h"

std::optional<AntimicrobialNotice> FindSixthDayNotice(Station &station, const QString &admission,
                                                      const QString &request, const QString &item)
{
    Database &database = station.database;
    if (database.Call(u"STATION..CheckItemAntibiotic"_s, item).IsEmpty())
        return std::nullopt;
    const QString ofOneItem = u"0"_s;
    const Result found = database.Call(u"STATION..CheckOn6thDay"_s, ofOneItem, admission, request, item);
    if (found.IsEmpty())
        return std::nullopt;
    const QVariant generic
        = database.Value(u"SELECT TOP 1 g.GenericName FROM INVENTORY..tbInvMaster i "
                         "INNER JOIN INVENTORY..tbForGeneric g ON g.GenericID = i.GenericID WHERE i.ItemID = ?"_s,
                         item);
    return AntimicrobialNotice{u"%1 (%2)"_s.arg(generic.toString().trimmed(), found.First().Trimmed(u"GenericName")),
                               found.First().Moment(u"Day1"), database.Now()};
}

ReportOutcome ShowAntimicrobialNotice(Station &station, QWidget *parent, const Patient &patient,
                                      const AntimicrobialNotice &notice, const ReportOptions &options)
{
    Report report{u"AntimicrobialStewardship"_s,
                  {
                      {u"DatePrinted"_s, DateTimeText(notice.written)},
                      {u"Expiration"_s, DateTimeText(notice.Expiration())},
                      {u"Antimicrobial"_s, notice.antimicrobial},
                      {u"StartDate"_s, DateTimeText(notice.firstDay)},
                  }};
    AddPatient(report, patient);
    return ShowReport(station, parent, report, u"Antimicrobial Stewardship"_s, options);
}

void StampAntimicrobialPrint(Station &station, const QString &request, const QString &userId)
{
    if (request.trimmed().isEmpty())
        return;
    station.database.Query(
        u"UPDATE STATION..tbNurseLogBook SET ABPrintDate = GETDATE(), ABPrintedBy = ? WHERE RequestNum = ?"_s, userId,
        request);
}
