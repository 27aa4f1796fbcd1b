#pragma once

#include <QtGlobal>

// First thing in main. Without a TZ, the C library looks at the zone's file again for every date that is made, which
// doubles the time that a long list takes to read. A change of the computer's zone then holds from the next start.
inline void ReadTimeZoneOnce()
{
    if (!qEnvironmentVariableIsSet("TZ"))
        qputenv("TZ", ":/etc/localtime");
}
