#include "SaveOrders.h"

#include "PostedForm.h"
#include "components/PatientSearch.h"
#include "data/Errors.h"
#include "data/Posting.h"
#include "data/Station.h"
#include "dialogs/RequestGate.h"
#include "frmRequestingDoctor.h"
#include "platform/Database.h"

namespace {

// One hospital sends nothing without an admitting diagnosis, and looks whether there still is one
bool LacksDiagnosis(Station &station, const Patient &patient)
{
    if (!station.settings.IsSite(Site::HUQL))
        return false;
    const auto current = FindPatient(station, patient.admission);
    return !current || current->admittingDiagnosis.isEmpty();
}

bool DropOrdersIfMoved(Station &station, const Patient &patient, OrderList &orders, QWidget *parent)
{
    const Result room = station.database.Call(u"STATION..Nurse_CheckPatientRoom"_s, patient.admission,
                                              patient.hospitalNumber, patient.room);
    if (room.IsEmpty())
        return false;
    orders.Clear();
    Tell(parent,
         u"Patient was transferred to room %1  -%2.\n\nThe requests were not sent and are no longer in the list. "
         "Close this chart and open the patient again before you enter them anew."_s.arg(
             room.First().Text(u"RoomID"), room.First().Text(u"StationID")));
    return true;
}

bool PrepareToSend(Station &station, const Patient &patient, OrderList &orders, QWidget *parent)
{
    // The right too: another user may have unlocked the station over a list that was waiting
    const RequestGate gate{.department = {},
                           .cover = {},
                           .steps = {{RequestGate::Right, u"Sorry, you don't have access right to send requests."_s},
                                     {RequestGate::OpenAccount},
                                     {RequestGate::FinalNotice}}};
    if (!PassGate(station, parent, patient, gate))
        return false;
    if (orders.IsEmpty()) {
        Tell(parent, u"No data to save. Please enter your requests."_s);
        return false;
    }
    if (LacksDiagnosis(station, patient)) {
        Tell(parent, u"Can't save request with a blank admitting diagnosis."_s, Icon::Critical, u"Information"_s);
        return false;
    }
    return !DropOrdersIfMoved(station, patient, orders, parent);
}

PostedOrders PostUnlessSentMeanwhile(Station &station, const Patient &patient, const OrderList &orders,
                                     const Doctor &doctor, const QString &userId)
{
    QList<RequestedItem> items;
    for (const OrderLine &line : orders.Lines())
        items.append({line.exam.department, line.exam.code, line.exam.description, line.knownProcessing});
    RequireNoneSentMeanwhile(station, patient, items);
    return PostOrderList(station, patient, orders.Lines(), doctor, userId);
}

bool Send(Station &station, const Patient &patient, OrderList &orders, Posting &posting, QWidget *parent,
          const std::function<void()> &afterwards)
{
    if (!PrepareToSend(station, patient, orders, parent))
        return false;
    const auto doctor = AskRequestingDoctor(station, patient, parent);
    if (!doctor)
        return false;
    const auto user = ConfirmOrGiveUp(station, parent, u"Requests were not saved. Try again?"_s, patient);
    if (!user)
        return false;
    return posting.Post([&] { return PostUnlessSentMeanwhile(station, patient, orders, *doctor, user->id); },
                        [&station, &orders, patient, parent, afterwards](const PostedOrders &posted) {
                            orders.Clear();
                            if (posted.hasLabForm)
                                ShowPostedForm(station, parent, patient, posted);
                            afterwards();
                        });
}

}

bool SaveOrders(Station &station, const Patient &patient, OrderList &orders, Posting &posting, QWidget *parent,
                const std::function<void()> &afterwards)
{
    try {
        return posting.IsInDoubt() ? posting.Settle() : Send(station, patient, orders, posting, parent, afterwards);
    } catch (const Refused &refused) {
        ReportError(station, parent, refused);
        return false;
    } catch (const std::exception &error) {
        ReportError(station, parent, error, {}, u"The requests were not sent."_s);
        return false;
    }
}
