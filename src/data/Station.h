#pragma once

#include "CurrentUser.h"
#include "Settings.h"

class Database;

// What the whole workstation shares: its connection, who is logged in, the hospital's settings and the
// station it works for. There is one, and every window gets it through its constructor.
struct Station {
    Database &database;
    CurrentUser user = {};
    Settings settings = {};
    QString id = {};
    QString name = {};
    bool isPreset = false;          // the workstation's or the user's own station, not one picked from the list
    QString lastActingUser = {};    // who last confirmed a change here
    bool isLeft = false;            // at its lock, by somebody who may not work here: no window opens any more

    // A failure keeps the settings as they were
    void ReloadSettings() noexcept;

    // The server's name, or only whether it is the live one, as the hospital wants it shown
    QString ServerBanner() const;
};
