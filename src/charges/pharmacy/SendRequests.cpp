#include "SendRequests.h"

#include "components/LogBook.h"
#include "components/Numbers.h"
#include "data/DepartmentCodes.h"
#include "data/Locks.h"
#include "data/Station.h"
#include "dialogs/RequestGate.h"
#include "platform/database/Database.h"

namespace {

LogBookLine ToLogBook(const RequestLine &line, const QString &department)
{
    return {.department = department,
            .item = line.code,
            .description = line.description,
            .quantity = line.quantity.value(),
            .amount = line.Amount(),
            .isStat = line.isStat,
            .remarks = line.remarks,
            .dosage = line.dosage,
            .isByGeneric = line.isByGeneric};
}

QList<RequestedItem> ItemsOf(const QList<RequestLine> &lines, const QString &department)
{
    QList<RequestedItem> items;
    for (const RequestLine &line : lines)
        items.append({department, line.code, line.description, line.knownProcessing, line.knownPending});
    return items;
}

}

SentRequests SendRequests(Station &station, const Patient &patient, const QString &department,
                          const QList<RequestLine> &lines, const Doctor &doctor, const QString &userId,
                          const std::optional<Approval> &approval)
{
    RequireNoneSentMeanwhile(station, patient, ItemsOf(lines, department));
    LogBook logBook(station, patient, doctor, userId);
    QStringList numbers;
    for (const RequestLine &line : lines) {
        const LogBookLine row = ToLogBook(line, department);
        numbers.append(logBook.Append(row));
        if (approval)
            logBook.NoteBypass(row, numbers.last(), *approval);
    }
    return {logBook.Moment(), numbers, logBook.MakeReceipt()};
}

Receipt SendHomeMeds(Station &station, const Patient &patient, const QList<RequestLine> &lines, const Doctor &doctor,
                     const QString &userId)
{
    RequireNoneSentMeanwhile(station, patient, ItemsOf(lines, Dept::Pharmacy));
    const LogBook logBook(station, patient, doctor, userId);
    for (const RequestLine &line : lines)
        station.database.CallWith(u"STATION..Nurse_AppendHomeMeds"_s, logBook.Values(ToLogBook(line, Dept::Pharmacy)));
    return logBook.MakeReceipt(u"STATION..Quorvin_FindPostedHomeMeds"_s);
}

SentTranscription SendTranscription(Station &station, const Patient &patient, const QList<RequestLine> &lines)
{
    constexpr int valuesOfLogBook = 18;
    LockAdmission(station, patient.admission);
    const LogBook logBook(station, patient, patient.attendingDoctor1, station.user.EmployeeCode);
    const QString assessment = DrawNumber(station, NumberFor::Transcription);
    for (const RequestLine &line : lines) {
        LogBookLine note = ToLogBook(line, Dept::Pharmacy);
        note.isStat = true;    // as the pharmacy has always received them
        station.database.CallWith(u"STATION..sp_Nurse_SaveTranscriptionNote"_s,
                                  logBook.Values(note).first(valuesOfLogBook) << assessment << patient.room);
    }
    return {assessment, logBook.MakeReceipt(u"STATION..Quorvin_FindPostedTranscription"_s)};
}
