#include "StartUp.h"
#include "platform/LocalTime.h"
#include "platform/Theme.h"
#include "platform/WorkArea.h"

#include <QApplication>

int main(int argc, char **argv)
{
    ReadTimeZoneOnce();
    QApplication application(argc, argv);
    QApplication::setOrganizationName(u"Quorvin"_s);
    QApplication::setApplicationName(u"STATION"_s);
    QApplication::setApplicationVersion(u"1.0.0"_s);
    QApplication::setQuitOnLastWindowClosed(false);
    ApplyTheme(application);
    FollowWorkArea();
    return StartUp().Run();
}
