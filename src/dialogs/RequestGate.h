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
        OpenAccount,       // has its own text
        NotBilled,         // the same in the department's words
        Clearance,         // the department has not cleared the patient
        FinalNotice,       // no final discharge notice, where the hospital wants no requests after it; has its own text
        DischargeOrder,    // the same in the window's words, where it wants no charges after it
        RoomClass,
        NursingCover,    // unless the hospital lets nurses charge a patient on cash basis
        Diagnosis,
        HeightWeight,
        Prerequisites,    // these two, with their own texts
        Cover,            // by the account; a supervisor may let an urgent request through
    };
    struct Step {
        Check check;
        QString refusal = {};
    };

    struct Coverage {
        bool isCovered;
        QString name = {};    // of the department, which the refusal may have as %2
    };
    // Where the hospital has no answer for the admission, the way is closed without a word
    using ReadCoverage = std::function<std::optional<Coverage>(Station &station, const QString &admission)>;

    QString department;
    QString cover;    // the admission's column, "OkeyLab"
    QList<Step> steps;
    QString statQuestion = {};    // whether to ask a supervisor; without it nobody makes an exception
    QString statRetry = {};
    bool hasCreditLimit = false;       // the pharmacy's, which takes the place of Cover for the patients who have one
    ReadCoverage readCoverage = {};    // in place of the column
};

// The way is free, or free for urgent requests under a supervisor's approval.
struct GateResult {
    std::optional<Approval> approval = {};
};

// Nothing when the patient is refused; the nurse has then been told why.
std::optional<GateResult> PassGate(Station &station, QWidget *parent, const Patient &patient, const RequestGate &gate);

// The same without asking or telling anything, so that a save can repeat it in its transaction. What a supervisor has
// approved needs no cover.
std::optional<Refusal> CheckGate(Station &station, const Patient &patient, const RequestGate &gate,
                                 const std::optional<Approval> &approval = {});

// The pharmacy's credit limit is for patients without an HMO, where the hospital uses it. A medicine does not wait for
// an accounting check: in these two a failure is told, and counts as "no HMO" and "nothing charged".
bool AskIfCreditLimited(Station &station, QWidget *parent, const Patient &patient);
enum class CreditLimit { Kept, Exceeded, Unknown };    // after the second the nurse has been told
CreditLimit AskPHCreditLimit(Station &station, QWidget *parent, const Patient &patient, Money requested = {});

// The same for a save's transaction, which a failure ends: only where it could be asked before
std::optional<Refusal> CheckPHCreditLimit(Station &station, const Patient &patient, Money requested);

struct RequestedItem {
    QString department, code, description;
    QString knownProcessing;                         // from CheckRepeat, when the item was entered
    std::optional<QStringList> knownPending = {};    // the same; without it only this code counts
};

// The item was requested already, and the department will process and charge it
std::optional<Refusal> CheckPending(Station &station, const Patient &patient, const QString &department,
                                    const QString &item);
// The same as text, once for each code that is pending: a medicine's generic and other brands count too, since the
// pharmacy gives and charges the one that it chooses
QStringList PendingOfAnyBrand(Station &station, const Patient &patient, const QString &department, const QString &item);

// What somebody else has entered since, such as "This item was posted today at 9:00"
Refusal EnteredMeanwhile(const QString &what);

// In a posting of requests, after BeginSave: another station may have sent the same since it was entered. Refused when
// one of the items is pending, or was processed without the nurse knowing of it.
void RequireNoneSentMeanwhile(Station &station, const Patient &patient, const QList<RequestedItem> &items);

// The same for charges and assessments, which wait for no department
void RequireNonePostedMeanwhile(Station &station, const Patient &patient, const QList<RequestedItem> &items);

// When the item was processed or charged today, in the hospital's own words; nothing if it was not
std::optional<QString> PostedTodayAt(Station &station, const Patient &patient, const QString &department,
                                     const QString &item);

struct RepeatCheck {
    bool isPassed = false;
    QString knownProcessing = {};    // today's, in spite of which the nurse wants the item; empty without one
    std::optional<QStringList> knownPending = {};    // the same of another brand
};

// The same item again for one admission: refused while it is pending. When it was done today, or another brand of it is
// pending, the nurse decides.
RepeatCheck CheckRepeat(Station &station, QWidget *parent, const Patient &patient, const QString &department,
                        const QString &item);
