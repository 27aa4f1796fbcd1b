#pragma once

#include "startup/ActingUser.h"

// Asks who revokes, and why. Nothing when the nurse gives up at the question; without the right it is Refused.
std::optional<ActingUser> AskRevokingUser(Station &station, QWidget *parent, const Patient &patient,
                                          const QString &question, const QString &noRight);
