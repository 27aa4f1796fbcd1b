#include "Census.h"

#include "data/Station.h"
#include "platform/database/Database.h"

QString CensusText(const Row &patient, int column)
{
    return patient.HasColumn(column) ? patient.Trimmed(column) : QString();
}

Result GetCensus(Station &station, const CensusSearch &search)
{
    return station.database.Call(u"STATION..sp_Nurse_PatientList_New"_s, station.id, search.lastName.trimmed(),
                                 search.hospitalNumber.trimmed(), search.admission.trimmed(), u""_s);
}

Result GetNewAdmissions(Station &station)
{
    return station.database.Call(u"STATION..sp_Nurse_Get_New_Admissions"_s, station.id);
}

Result GetMaintainedRooms(Station &station)
{
    return station.database.Call(u"STATION..sp_Nurse_List_MaintanedRoom"_s, station.id);
}
