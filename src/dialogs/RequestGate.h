#pragma once

#include "platform/messages/Refusal.h"
#include "platform/text/Literals.h"
#include "startup/ActingUser.h"

#include <functional>

struct Patient;

// What stands before the windows that request or charge for a patient: the checks of one department, in its own
// order and words. A text may name the patient as %1.
struct RequestGate {
    enum Check {
        Right,             // of the user who is logged in, to request
        OpenAccount,       // is refused in words of its own, and not in those of the step
        NotBilled,         // the same check, refused in the words of the step
        Clearance,         // passes while the department has not cleared the patient for his discharge
        FinalNotice,       // no final discharge notice, where the hospital wants no requests after it; in its own words
        DischargeOrder,    // no such notice, where the hospital wants no charges after it; in the words of the step
        RoomClass,
        NursingCover,    // the account covers nursing charges, or the hospital lets nurses charge without
        Diagnosis,
        HeightWeight,
        Prerequisites,    // the diagnosis, the height and the weight, each refused in its own words
        Cover,            // the account covers the department; a supervisor may let an urgent request through
    };
    struct Step {
        Check check;
        QString refusal = {};
    };

    struct Coverage {
        bool isCovered;
        QString name = {};    // of the department; stands for %2 in the refusal
    };
    // Nothing where the hospital has no answer for the admission: PassGate then refuses without a message
    using ReadCoverage = std::function<std::optional<Coverage>(Station &station, const QString &admission)>;

    QString department;
    QString cover;    // the admission's column that tells whether the department is covered, such as "OkeyLab"
    QList<Step> steps;
    // Asked where the department is not covered: whether the request is urgent, and a supervisor shall approve it.
    // Without this question nobody can approve it.
    QString statQuestion = {};
    QString statRetry = {};            // asked when the supervisor's login was left: whether to try it again
    bool hasCreditLimit = false;       // checks the pharmacy's limit in place of Cover, for the patients who have one
    ReadCoverage readCoverage = {};    // used in place of the column "cover"
};

// The patient has passed the gate
struct GateResult {
    std::optional<Approval> approval = {};    // a supervisor's, where Cover was lacking: only for urgent requests
};

// Runs the gate's checks. Nothing when one refuses the patient; the nurse has then been told why.
std::optional<GateResult> PassGate(Station &station, QWidget *parent, const Patient &patient, const RequestGate &gate);

// The same checks without asking or telling anything, so that a save can repeat them in its transaction. With a
// supervisor's approval Cover is not checked.
std::optional<Refusal> CheckGate(Station &station, const Patient &patient, const RequestGate &gate,
                                 const std::optional<Approval> &approval = {});

// The pharmacy's credit limit is for patients without an HMO, where the hospital uses it. A medicine does not wait for
// accounting: when one of these two cannot read there, the nurse is told, and the patient counts as one without an HMO,
// or without charges.
bool AskIfCreditLimited(Station &station, QWidget *parent, const Patient &patient);
enum class CreditLimit { Kept, Exceeded, Unknown };    // the nurse was told of the last two
CreditLimit AskPHCreditLimit(Station &station, QWidget *parent, const Patient &patient, Money requested = {});

// The same limit in the transaction of a save. Here a failure ends the save, so that it is only called where
// AskPHCreditLimit did not give Unknown.
std::optional<Refusal> CheckPHCreditLimit(Station &station, const Patient &patient, Money requested);

struct RequestedItem {
    QString department, code, description;
    // What CheckRepeat found when the item was entered. Without knownPending, no pending request for another brand is
    // looked for.
    QString knownProcessing;
    std::optional<QStringList> knownPending = {};
};

// Refuses an item that was requested already, and that the department has still to process and charge
std::optional<Refusal> CheckPending(Station &station, const Patient &patient, const QString &department,
                                    const QString &item);
// The texts of such refusals for the item and, where the hospital goes by generics, for a medicine's generic and its
// other brands: the pharmacy gives and charges the brand that it chooses
QStringList PendingOfAnyBrand(Station &station, const Patient &patient, const QString &department, const QString &item);

// The refusal for an item that somebody else has entered too. "what" begins it: "This item was posted today at 9:00"
Refusal EnteredMeanwhile(const QString &what);

// Called in a posting of requests, after BeginSave. Throws Refused where another station has requested one of the items
// since the nurse entered it, so that it is pending, or was processed without her knowing.
void RequireNoneSentMeanwhile(Station &station, const Patient &patient, const QList<RequestedItem> &items);

// The same for charges and assessments, which wait for no department
void RequireNonePostedMeanwhile(Station &station, const Patient &patient, const QList<RequestedItem> &items);

// When the item was processed or charged today, in the hospital's own words; nothing if it was not
std::optional<QString> PostedTodayAt(Station &station, const Patient &patient, const QString &department,
                                     const QString &item);

struct RepeatCheck {
    bool isPassed = false;
    // What the nurse was told of, and wants the item all the same
    QString knownProcessing = {};                    // when it was processed today; empty if it was not
    std::optional<QStringList> knownPending = {};    // the pending requests for the item or another brand
};

// Whether an item may be requested once more for the patient. It is refused while it is pending. When it was processed
// today, or another brand of it is pending, the nurse is asked.
RepeatCheck CheckRepeat(Station &station, QWidget *parent, const Patient &patient, const QString &department,
                        const QString &item);
