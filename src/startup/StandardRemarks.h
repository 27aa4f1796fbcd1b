#pragma once

#include "platform/database/Result.h"

struct Station;

// The reasons that the hospital offers for taking something back
namespace RemarkColumn {
enum { Code, Remark };
}
Result GetCMRemarks(Station &station);
