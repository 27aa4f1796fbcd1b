#pragma once

#include "components/CodeSearch.h"

// What a laboratory examination can be done on. Never empty: one without any has "None", under the code "0".
QList<NamedCode> GetLabExamSpecimens(Station &station, const QString &exam);
