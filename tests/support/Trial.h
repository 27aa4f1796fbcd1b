#pragma once

#include "platform/text/Literals.h"

// The admissions of the trial hospital, by the state that they are there for. They lie in 3W unless it says otherwise.
namespace Trial {

inline const QString Ordinary = u"2600017"_s;
inline const QString CashBasis = u"2600018"_s;
inline const QString ForDischarge = u"2600019"_s;
inline const QString Billed = u"2600020"_s;
inline const QString Expired = u"2600021"_s;
inline const QString NoBalanceBilling = u"2600022"_s;
inline const QString MultiDiagnosis = u"2600023"_s;
inline const QString WithPendingRequests = u"2600024"_s;
inline const QString AlsoWithPendingRequests = u"2600025"_s;
inline const QString NursingCashBasis = u"2600026"_s;
inline const QString ContactIsolation = u"2600027"_s;
inline const QString DropletIsolation = u"2600028"_s;
inline const QString OnOxygen = u"2600029"_s;    // has charges, a reversal, an open tank and a fund
inline const QString Vip = u"2600030"_s;
inline const QString International = u"2600031"_s;
inline const QString WithIssuedItems = u"2600032"_s;    // of which some have come back
inline const QString EmergencyVisit = u"2500032B"_s;    // hers, with issues from four locations
inline const QString Senior = u"2600037"_s;             // with a posted and a revoked return request
inline const QString Incomplete = u"2600033"_s;         // without diagnosis, height and weight
inline const QString TransferringOut = u"2600038"_s;
inline const QString WithResults = u"2600040"_s;       // from every department
inline const QString TransferringIn = u"2600044"_s;    // from another station
inline const QString AlsoTransferringIn = u"2600048"_s;
inline const QString WithPackage = u"2600066"_s;         // in the maternity ward
inline const QString NewFromEmergency = u"2600078"_s;    // waits to be acknowledged, like the next
inline const QString New = u"2600079"_s;
inline const QString CashBasisForSupplies = u"2600110"_s;
inline const QString ClearedByPharmacy = u"2600111"_s;
inline const QString ClearedByCentralSupply = u"2600112"_s;
inline const QString WithHomeMeds = ClearedByCentralSupply;    // issued, revoked and pending; a company pays
inline const QString DischargedToday = u"2600130"_s;
inline const QString WithPapers = u"2600131"_s;    // his discharge order was sent, like that of the next
inline const QString WithoutPapers = u"2600132"_s;
inline const QString PastAdmissionOfBilled = u"2500020"_s;

}
