#pragma once

#include "platform/text/Literals.h"

// The trial hospital's medicines and supplies, by what they are there for. Pharmacy and central supply have 500 of an
// item and the other locations 40, unless it says otherwise.
namespace Trial::Item {

inline const QString Medicine = u"1005"_s;                  // AMOXICILLIN 500 MG, 8.50
inline const QString OtherMedicine = u"1032"_s;             // LOSARTAN 50 MG, 10.50
inline const QString OutsideFormulary = u"1016"_s;          // CELECOXIB 200 MG
inline const QString HighAlert = u"1031"_s;                 // HEPARIN 5000 IU
inline const QString Refrigerated = u"1043"_s;              // OXYTOCIN 10 IU
inline const QString Regulated = u"1021"_s;                 // MORPHINE 10 MG, of classification "RD"
inline const QString WithCompanyPrice = u"1024"_s;          // ATORVASTATIN 40 MG, 24.00, for companies 30.00
inline const QString Inactive = u"1038"_s;                  // RANITIDINE 50 MG
inline const QString OutOfStock = u"1015"_s;                // VANCOMYCIN 500 MG
inline const QString NearlyOut = u"1013"_s;                 // MEROPENEM 1 G, 3 are left
inline const QString Supply = u"2024"_s;                    // SYRINGE 5 ML, 10.00
inline const QString SupplyWithCompanyPrice = u"2009"_s;    // FOLEY CATHETER FR 16, 125.00, for companies 156.25
inline const QString SupplyOutOfStock = u"2026"_s;          // THREE-WAY STOPCOCK
inline const QString SupplyNearlyOut = u"2018"_s;           // NEBULIZER KIT, 3 are left
inline const QString Package = u"1900P"_s;
inline const QString Glucose = u"111"_s;             // of "NS", 90.00 in class A
inline const QString OxygenTank = u"203"_s;          // of "OX", 80.00
inline const QString OxygenByPressure = u"204"_s;    // of "OX", 2.00; tank 7001 stands at 1,500
inline const QString Generic = u"7001"_s;            // Amoxicillin

}
