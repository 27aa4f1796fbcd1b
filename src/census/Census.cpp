#include "Census.h"

#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/database/Rows.h"
#include "platform/text/PersonNames.h"

Result GetCensus(Station &station, const CensusSearch &search)
{
    using namespace CensusColumn;
    const auto find = [&](const QString &lastName) {
        return station.database.Call(u"STATION..sp_Nurse_PatientList_New"_s, station.id, lastName,
                                     search.hospitalNumber.trimmed(), search.admission.trimmed(), u""_s);
    };
    const QString typed = search.lastName.trimmed();
    const Result found = find(typed);
    if (typed.isEmpty())
        return found;
    // The procedure compares surnames alone, and letter by letter: for "nunez ana" it finds nobody, and for "nunez" no
    // NUÑEZ. So the whole list is searched as well, and the search that has found more counts.
    const Result named = Filtered(find(u""_s), [&](const Row &patient) {
        const QStringList name{patient.Text(LastName), patient.Text(FirstName), patient.Text(MiddleName)};
        return BeginsName(name.join(u' '), typed);
    });
    return named.Count() > found.Count() ? named : found;
}

Result GetNewAdmissions(Station &station)
{
    return station.database.Call(u"STATION..sp_Nurse_Get_New_Admissions"_s, station.id);
}

Result GetMaintainedRooms(Station &station)
{
    return station.database.Call(u"STATION..sp_Nurse_List_MaintanedRoom"_s, station.id);
}
