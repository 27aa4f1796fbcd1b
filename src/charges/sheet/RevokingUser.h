#pragma once

#include "startup/ActingUser.h"

// Who revokes, and why. Nothing when she gives up at the question; without the right it is Refused.
std::optional<ActingUser> AskRevokingUser(Station &station, QWidget *parent, const Patient &patient,
                                          const QString &question, const QString &noRight);
