#include "PharmacyGates.h"

#include "data/DepartmentCodes.h"
#include "frmCSREntry.h"
#include "frmPHEntry.h"

namespace {

const RequestGate::Step mayRequestMedicines{RequestGate::Right,
                                            u"Sorry, you don't have access right to Request Medicines."_s};
const RequestGate::Step mayRequestSupplies{RequestGate::Right,
                                           u"Sorry, you don't have access right to request from Central Supplies."_s};
const RequestGate::Step openAccount{RequestGate::OpenAccount};
const RequestGate::Step finalNotice{RequestGate::FinalNotice};

const QString clearedByPharmacy = u"Patient is already cleared by (Pharmacy Department). "_s;
const QString clearedBySupply = u"Patient is already cleared by (Central Supply Department). "_s;
const QString notifyBilling
    = u"If you have requests to make, notify the Billing staff immediately for further instructions."_s;
const QString cashBasis = u"The patient's account has been placed under cash basis for %1 by the Billing Officer. "_s;
const QString pharmacyCashBasis = cashBasis.arg(u"( Pharmacy Charges )"_s);
const QString supplyCashBasis = cashBasis.arg(u"(Central Supply Charges)"_s);
const QString seeBilling
    = u"Please advise the patient/watcher to see the Billing staff immediately for further instructions."_s;
const QString statRetry = u"Selected transaction will not continue. \nAre you sure you want to by pass the cash basis "
                          "condition if the request is really a 'STAT'?"_s;

template <typename Entry>
bool OpenBehind(const RequestGate &gate, Station &station, QWidget *parent, const Patient &patient)
{
    const auto passed = PassGate(station, parent, patient, gate);
    if (!passed)
        return false;
    station.ReloadSettings();
    Entry(station, patient, passed->approval, parent).exec();
    return true;
}

}

bool RequestMedicines(Station &station, QWidget *parent, const Patient &patient)
{
    const RequestGate gate{
        .department = Dept::Pharmacy,
        .cover = u"OkeyPH"_s,
        .steps = {mayRequestMedicines,
                  openAccount,
                  {RequestGate::Clearance, clearedByPharmacy + u'\n' + notifyBilling},
                  finalNotice,
                  {RequestGate::Cover, pharmacyCashBasis + u'\n' + seeBilling}},
        .hasCreditLimit = true,
    };
    return OpenBehind<frmPHEntry>(gate, station, parent, patient);
}

bool RequestMedicinesFromMenu(Station &station, QWidget *parent, const Patient &patient)
{
    const RequestGate gate{
        .department = Dept::Pharmacy,
        .cover = u"OkeyPH"_s,
        .steps = {mayRequestMedicines,
                  openAccount,
                  {RequestGate::Clearance, clearedByPharmacy + notifyBilling},
                  finalNotice,
                  {RequestGate::Cover, pharmacyCashBasis + seeBilling}},
        .statQuestion = u"Note: You can by pass the cash basis condition if the request is really a 'STAT'.\n"
                        "Provided that you will enter the reason for the STAT request and a Supervisor Log-in.\n\n"
                        "Do you want to proceed?"_s,
        .statRetry = statRetry,
        .hasCreditLimit = true,
    };
    return OpenBehind<frmPHEntry>(gate, station, parent, patient);
}

bool RequestSupplies(Station &station, QWidget *parent, const Patient &patient)
{
    const RequestGate gate{
        .department = Dept::CentralSupply,
        .cover = u"OkeyCS"_s,
        .steps = {mayRequestSupplies,
                  openAccount,
                  {RequestGate::Clearance,
                   clearedBySupply
                       + u"\nIf you have requests to make, please notify the Billing "
                         "department immediately for further instructions."_s},
                  finalNotice,
                  {RequestGate::Cover, supplyCashBasis + u'\n' + seeBilling}},
        .statQuestion = u"Note: You can bypass the cash basis condition if the request is really a 'STAT'.\n"
                        "You will provide the reason for the STAT request and a Supervisor Log-in.\n\n"
                        "Do you want to proceed?"_s,
        .statRetry = statRetry,
    };
    return OpenBehind<frmCSREntry>(gate, station, parent, patient);
}

RequestGate PharmacySaveGate()
{
    return {
        Dept::Pharmacy, {}, {openAccount, {RequestGate::Clearance, clearedByPharmacy + notifyBilling}, finalNotice}};
}

RequestGate HomeMedsSaveGate()
{
    return {Dept::Pharmacy, {}, {mayRequestMedicines, openAccount}};
}

RequestGate SupplySaveGate()
{
    return {
        Dept::CentralSupply, {}, {openAccount, {RequestGate::Clearance, clearedBySupply + notifyBilling}, finalNotice}};
}

RequestGate PharmacyCoverGate()
{
    return {Dept::Pharmacy, u"OkeyPH"_s, {{RequestGate::Cover, pharmacyCashBasis + u'\n' + seeBilling}}};
}

RequestGate SupplyCoverGate()
{
    return {Dept::CentralSupply, u"OkeyCS"_s, {{RequestGate::Cover, supplyCashBasis + u'\n' + seeBilling}}};
}
