#pragma once

#include "PostedCharges.h"
#include "startup/ActingUser.h"

class ListGrid;
struct Settings;

// The list of posted charges under a sheet

void SetChargeColumns(ListGrid &list, const Settings &settings);

// Reads the patient's charges into the list, and gives them in its order
QList<PostedCharge> LoadCharges(ListGrid &list, Station &station, const Patient &patient);

// Asks for a supervisor where the hospital wants one; nothing when the nurse gives up at the question
std::optional<Revoker> ApproveRevocation(Station &station, QWidget *parent, const Patient &patient,
                                         const ActingUser &user, const QString &question);
