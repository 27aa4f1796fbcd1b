#pragma once

#include "platform/text/Literals.h"

// For a receipt, behind a column and with the moment's text bound twice: some hospitals keep their moments to the
// minute, and so round them.
inline const QString AboutMoment = u"BETWEEN DATEADD(second, -30, CONVERT(datetime, ?, 101)) "
                                   "AND DATEADD(second, 30, CONVERT(datetime, ?, 101))"_s;
