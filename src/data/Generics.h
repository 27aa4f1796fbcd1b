#pragma once

#include <QStringList>

struct Station;

// Where the hospital goes by generics (Bygeneric), a medicine may be requested without a brand, which the pharmacy then
// chooses. The hospital's own procedures know only one code at a time.

// The brands of a generic. Ask only for a code that was entered as a generic, since an item may have the same code.
QStringList BrandsOf(Station &station, const QString &generic);

// The codes under which the same medicine may have been requested: a generic and its brands, or a brand and its generic
QStringList CodesOfMedicine(Station &station, const QString &code);
