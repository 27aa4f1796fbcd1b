#pragma once

#include "platform/database/Result.h"

struct Station;

// A hospital's procedures name their columns as they like; their order is the same everywhere.

namespace CensusColumn {
enum {
    Admission,
    LastName,
    FirstName,
    MiddleName,
    Admitted,
    Discharged,
    Billed,
    Room,
    BirthDate,
    Sex,
    HospitalNumber,
    Doctor,
    IsCashBasis,
    CashBasisDetail,
    IsForDischarge,
    IsExpired,
    FirstOfTheHospital,    // from here on a hospital's own procedure may add columns, which the list shows
    HasPending = 18,
};
}

// At most one of the three is given; without any, all patients of the station are found. The other names may stand
// behind the surname, as on papers.
struct CensusSearch {
    QString lastName, hospitalNumber, admission;
};
Result GetCensus(Station &station, const CensusSearch &search = {});

namespace NewAdmissionColumn {
enum { Admission, HospitalNumber, PatientName, Admitted, Room };
}
Result GetNewAdmissions(Station &station);

namespace MaintainedRoomColumn {
enum { Room, PatientName, Admitted, Discharged, Admission, HospitalNumber, Sex, BirthDate };
}
Result GetMaintainedRooms(Station &station);
