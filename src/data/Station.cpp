#include "Station.h"

#include "platform/database/Database.h"

void Station::ReloadSettings() noexcept
{
    try {
        settings = LoadSettings(database);
    } catch (const std::exception &) {
        // The next reload will tell; what was loaded last is safer than the defaults
    }
}

QString Station::ServerBanner() const
{
    const QString server = database.ServerName();
    if (!settings.HideServerIP)
        return server;
    return server == settings.LiveServer ? u"LIVE SERVER"_s
        : server == settings.TestServer  ? u"TEST SERVER"_s
                                         : u"UNKNOWN SERVER"_s;
}
