#pragma once

#include <QString>

struct Station;

// Until the transaction ends, no other station writes under this number. What takes something back from a slip locks
// the slip before it looks at what is left. A subject of one admission is locked as "TRANSFER 2600017".
void LockNumber(Station &station, const QString &number);
