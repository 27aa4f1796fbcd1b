#include "StartUp.h"
#include "platform/LocalTime.h"
#include "platform/keys/TypedAhead.h"
#include "platform/look/Theme.h"
#include "platform/look/WorkArea.h"

#include <QApplication>

#include <sys/prctl.h>

int main(int argc, char **argv)
{
    prctl(PR_SET_DUMPABLE, 0);    // or this account's other programs could read the database's password in this one
    ReadTimeZoneOnce();
    // A comma in a spreadsheet's numbers, or a Turkish "i" in a driver's name, would make them unreadable
    qputenv("LC_ALL", "C.UTF-8");
    qputenv("QT_XCB_NO_XI2", "1");    // clicks then come the same way as keys, and KeepTypedAhead can keep their order
    QApplication application(argc, argv);
    QApplication::setOrganizationName(u"Quorvin"_s);
    QApplication::setApplicationName(u"STATION"_s);
    QApplication::setApplicationVersion(u"1.0.0"_s);
    QApplication::setQuitOnLastWindowClosed(false);
    ApplyTheme(application);
    FollowWorkArea();
    KeepTypedAhead();
    QObject::connect(&application, &QGuiApplication::commitDataRequest, &SingleInstance::StayForEntries);
    return StartUp().Run();
}
