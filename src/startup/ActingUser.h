#pragma once

#include "data/Patient.h"

#include <optional>

class QWidget;
struct Station;

// The person who answers for one change, as she confirmed it herself a moment ago.
struct ActingUser {
    QString id;
    QString name;      // "CRUZ, MARIA SANTOS"
    QString reason;    // of a cancellation or a return; empty where none was asked for or given
};

// A supervisor's consent to one thing that the rules would refuse.
struct Approval {
    QString supervisor;
    QString reason;    // begins with "Allowed "
};

enum class AskReason { No, Yes };

// Asks for user ID and access code; nothing when the nurse cancels. The dialog names the patient for whom she signs.
std::optional<ActingUser> ConfirmActingUser(Station &station, QWidget *parent,
                                            const std::optional<Patient> &patient = {},
                                            AskReason askReason = AskReason::No);

// The same, asked again for as long as she answers the question with Yes
std::optional<ActingUser> ConfirmOrGiveUp(Station &station, QWidget *parent, const QString &question,
                                          const std::optional<Patient> &patient = {},
                                          AskReason askReason = AskReason::No);

// The question of the forms that have none of their own
inline const QString invalidUserQuestion
    = u"Invalid user information. \nDo you really want to save this transaction?"_s;

std::optional<Approval> AskSupervisor(Station &station, QWidget *parent, const std::optional<Patient> &patient = {});

// The same, asked again for as long as the nurse answers the question with Yes
std::optional<Approval> ApproveOrGiveUp(Station &station, QWidget *parent, const QString &question,
                                        const std::optional<Patient> &patient = {});

// What is stored with an approved cancellation: "Allowed " and the supervisor's words or, without any, the nurse's
QString ApprovedReason(const Approval &approval, const ActingUser &nurse);
