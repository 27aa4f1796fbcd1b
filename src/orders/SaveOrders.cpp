#include "SaveOrders.h"

#include "Departments.h"
#include "PostedForm.h"
#include "components/PatientSearch.h"
#include "data/Errors.h"
#include "data/Station.h"
#include "dialogs/BeginSave.h"
#include "frmRequestingDoctor.h"
#include "platform/database/Database.h"
#include "window/Posting.h"

namespace {

// Checks the right again: while the orders were waiting, the station may have been locked, and unlocked by another user
RequestGate AccountGate()
{
    return {.department = {},
            .cover = {},
            .steps = {{RequestGate::Right, u"Sorry, you don't have access right to send requests."_s},
                      {RequestGate::OpenAccount},
                      {RequestGate::FinalNotice}}};
}

// One hospital sends nothing without an admitting diagnosis. It is read anew: it may have been deleted meanwhile.
std::optional<Refusal> CheckDiagnosis(Station &station, const Patient &patient)
{
    if (!station.settings.IsSite(Site::HUQL))
        return std::nullopt;
    const auto current = FindPatient(station, patient.admission);
    if (current && !current->admittingDiagnosis.isEmpty())
        return std::nullopt;
    return Refusal{u"Can't save request with a blank admitting diagnosis."_s, Icon::Critical, u"Information"_s};
}

bool PrepareToSend(Station &station, const Patient &patient, const OrderList &orders, QWidget *parent)
{
    if (!PassGate(station, parent, patient, AccountGate()))
        return false;
    if (orders.IsEmpty()) {
        Tell(parent, u"No data to save. Please enter your requests."_s);
        return false;
    }
    if (TellIfRefused(parent, CheckDiagnosis(station, patient)))
        return false;
    RequireSameRoom(station, patient);
    return true;
}

// The account is checked once for all orders, and each department only for its clearance and its cover. Orders that a
// supervisor has approved need no cover.
SaveTests TestsFor(Station &station, const Patient &patient, const OrderList &orders)
{
    QMap<QString, bool> needCover;
    for (const OrderLine &line : orders.Lines())
        needCover[line.exam.department] |= !line.approval;
    SaveTests tests{.gates = {AccountGate()},
                    .others = {[&station, &patient] { return CheckDiagnosis(station, patient); }},
                    .dependsOnStation = true};
    for (const auto &[department, needsCover] : needCover.asKeyValueRange()) {
        RequestGate gate = FindDepartment(department).gate;
        gate.steps.removeIf([needsCover](const RequestGate::Step &step) {
            return step.check != RequestGate::Clearance && (step.check != RequestGate::Cover || !needsCover);
        });
        tests.gates.append(gate);
    }
    return tests;
}

PostedOrders PostUnlessSentMeanwhile(Station &station, const Patient &patient, const OrderList &orders,
                                     const Doctor &doctor, const QString &userId)
{
    BeginSave(station, patient, TestsFor(station, patient, orders));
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
    } catch (const PatientMoved &moved) {
        orders.Clear();
        Tell(parent,
             moved.where
                 + u"\n\nThe requests were not sent and are no longer in the list. Close this chart and open the "
                   "patient again before you enter them anew."_s,
             Icon::Warning);
        return false;
    } catch (const Refused &refused) {
        ReportError(station, parent, refused);
        return false;
    } catch (const std::exception &error) {
        ReportError(station, parent, error, u"The requests were not sent."_s);
        return false;
    }
}
