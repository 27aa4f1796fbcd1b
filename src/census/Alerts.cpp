#include "Alerts.h"

#include "frmRevokedRequests.h"

namespace {

template <typename Window, auto... Arguments>
std::unique_ptr<QDialog> Open(Station &station, QWidget *parent)
{
    return std::make_unique<Window>(station, Arguments..., parent);
}

}

const QList<Alert> &Alerts()
{
    static const QList<Alert> alerts{
        {u"cmdRevokedRequests"_s, u"Revoked requests"_s, u"View revoked requests."_s, QColor(255, 192, 128), 30,
         [](const Settings &settings) { return settings.NotifyRevokedRequests; },
         u"STATION..LoadRevokedRequests"_s, [](const Station &station) { return QVariantList{station.id, 1}; },
         {}, 0, Open<frmRevokedRequests>},
    };
    return alerts;
}
