#pragma once

#include "platform/text/Literals.h"

// The hospitals that have rules, columns or forms of their own. Ask with Settings::IsSite.
enum class Site { QRHC, YOF, HUQL, DAQ, JERLO, TYV, XJ, KOBRAV, VOMEK, BZR, TOLBX, ZUWB, QOLAVIR, RUX, GUX, VARPE };

// As the hospital's information table has it
QString SiteCodeOf(Site site);
