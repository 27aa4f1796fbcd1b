#include "frmCSREntry.h"

#include "PharmacyGates.h"

frmCSREntry::frmCSREntry(Station &station, const Patient &patient, const std::optional<Approval> &approval,
                         QWidget *parent)
    : RequestWindow(station, patient,
                    {.profile = SupplyProfile(station.settings),
                     .saveGate = SupplySaveGate(),
                     .coverGate = SupplyCoverGate(),
                     .name = u"Central Supplies"_s,
                     .retryQuestion = u"You entered invalid user information. Entered request(s) will not be saved. \n"
                                      "Do you want to save the request(s)?"_s,
                     .formCaption = u"CSSR REQUEST FORM"_s},
                    approval, parent)
{
    setWindowTitle(u"Central Supply Request Entry"_s);
}
