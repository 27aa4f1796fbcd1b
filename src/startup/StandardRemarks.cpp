#include "StandardRemarks.h"

#include "data/Station.h"
#include "platform/database/Database.h"

Result GetCMRemarks(Station &station)
{
    constexpr int creditMemoRemarks = 7;
    return station.database.Call(u"STATION..sp_Nurse_Get_CMRemarks"_s, creditMemoRemarks);
}
