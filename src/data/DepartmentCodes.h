#pragma once

#include "platform/text/Literals.h"

// The codes under which the hospital keeps requests, clearances and the lines of a bill: its "RevenueID".
namespace Dept {

inline const QString Laboratory = u"LB"_s;
inline const QString Xray = u"XR"_s;
inline const QString Ultrasound = u"US"_s;
inline const QString CtScan = u"CT"_s;
inline const QString MagneticResonance = u"MR"_s;
inline const QString MagneticResonanceImaging = u"MI"_s;
inline const QString HeartStation = u"HS"_s;
inline const QString NuclearMedicine = u"NU"_s;
inline const QString PhysicalTherapy = u"PT"_s;
inline const QString Pulmonary = u"PA"_s;
inline const QString Audiometry = u"AU"_s;
inline const QString Neurology = u"NE"_s;
inline const QString WomensCentre = u"WC"_s;
inline const QString EarCare = u"HC"_s;
inline const QString EyeCare = u"EC"_s;
inline const QString OperatingRoom = u"OR"_s;
inline const QString Pharmacy = u"PH"_s;
inline const QString CentralSupply = u"CS"_s;
inline const QString PharmacyCredit = u"PC"_s;
inline const QString CentralSupplyCredit = u"CC"_s;
inline const QString WardMedicines = u"EM"_s;
inline const QString WardSupplies = u"RS"_s;
inline const QString NursingServices = u"NS"_s;
inline const QString Oxygen = u"OX"_s;
inline const QString DoctorsFee = u"MD"_s;
inline const QString AnaesthetistsFee = u"AN"_s;
inline const QString CdfUsed = u"CP"_s;
inline const QString Dietary = u"DI"_s;

}
