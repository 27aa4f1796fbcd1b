#pragma once

#include "Hospital.h"
#include "Nurse.h"

// The next save finds this changed by another station or by billing: it is stored when the nurse has answered every
// question and the transaction begins. What the save does first must be to take a lock.
inline void ChangeAtCommit(Hospital &hospital, const std::function<void()> &change, Where where = Where::current())
{
    hospital.Station().database.watch
        = [change, isDue = true, locks = LockWatch(where)](const QString &statement) mutable {
              if (statement == u"BEGIN TRANSACTION" && std::exchange(isDue, false))
                  change();
              locks.See(statement);
          };
}

inline void ChangeAtCommit(Hospital &hospital, const QString &sql, Where where = Where::current())
{
    const auto change = [&hospital, sql] { hospital.Inside().Query(sql); };
    ChangeAtCommit(hospital, change, where);
}

inline const QString closeAccounts = u"UPDATE PATIENT_DATA..tbPatient SET BillingDate = GETDATE()"_s;
inline const QString sendFinalNotices = u"INSERT INTO STATION..tbNurseDischargeNotice (IDNum, RecordStatus) "
                                        "SELECT IDNum, 'F' FROM PATIENT_DATA..tbPatient"_s;
inline const QString moveElsewhere = u"UPDATE PATIENT_DATA..tbPatient SET RoomID = '401'"_s;

// The same a moment before the save sends the statement with this text. Inside its transaction the change can only come
// over the save's own connection.
inline void ChangeBefore(Hospital &hospital, const QString &text, const QString &sql)
{
    Database &database = hospital.Station().database;
    database.watch = [&database, text, sql, isDue = true](const QString &statement) mutable {
        if (statement.contains(text) && std::exchange(isDue, false))
            database.Query(sql);
    };
}
