#include "Station.h"

#include "platform/Database.h"

void Station::ReloadSettings() noexcept
{
    try {
        settings = LoadSettings(database);
    } catch (const std::exception &) {
        // The next reload will tell; what was loaded last is safer than the defaults
    }
}
