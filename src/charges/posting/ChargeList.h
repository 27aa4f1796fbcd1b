#pragma once

#include "PostedCharges.h"
#include "startup/ActingUser.h"

class ListGrid;
struct Settings;

// The list of posted charges under a sheet

void SetChargeColumns(ListGrid &list, const Settings &settings);

// Gives the charges as they are listed
QList<PostedCharge> LoadCharges(ListGrid &list, Station &station, const Patient &patient);

// Asks for a supervisor where the hospital wants one; nothing when the nurse gives up at the question
std::optional<Revoker> ApproveRevocation(Station &station, QWidget *parent, const Patient &patient,
                                         const ActingUser &user, const QString &question);
