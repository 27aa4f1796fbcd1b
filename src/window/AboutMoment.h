#pragma once

#include "platform/text/Literals.h"

// The condition by which a receipt finds a row by its moment: "WHERE EntryDate " + AboutMoment, with the moment's text
// bound twice. Half a minute either way counts as the same, since some hospitals round their moments to the minute.
inline const QString AboutMoment = u"BETWEEN DATEADD(second, -30, CONVERT(datetime, ?, 101)) "
                                   "AND DATEADD(second, 30, CONVERT(datetime, ?, 101))"_s;
