#include "Site.h"

QString SiteCodeOf(Site site)
{
    switch (site) {
    case Site::QRHC:
        return u"QRHC"_s;
    case Site::YOF:
        return u"YOF"_s;
    case Site::HUQL:
        return u"HUQL"_s;
    case Site::DAQ:
        return u"DAQ"_s;
    case Site::JERLO:
        return u"JERLO"_s;
    case Site::TYV:
        return u"TYV"_s;
    case Site::XJ:
        return u"XJ"_s;
    case Site::KOBRAV:
        return u"KOBRAV"_s;
    case Site::VOMEK:
        return u"VOMEK"_s;
    case Site::BZR:
        return u"BZR"_s;
    case Site::TOLBX:
        return u"TOLBX"_s;
    case Site::ZUWB:
        return u"ZUWB"_s;
    case Site::QOLAVIR:
        return u"QOLAVIR"_s;
    case Site::RUX:
        return u"RUX"_s;
    case Site::GUX:
        return u"GUX"_s;
    case Site::VARPE:
        return u"VARPE"_s;
    }
    Q_UNREACHABLE();
}
