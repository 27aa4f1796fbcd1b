#pragma once

#include "AtCommit.h"

#include <QTest>

// What another station stores while a window of this one is open
using Meanwhile = std::function<void(const std::function<void()> &change)>;

// Runs a case twice, each time in a hospital of its own. The case opens a window, types, calls "meanwhile" with the
// other station's change and saves. That change is stored at once, and the second time only when the save's transaction
// begins, with every question answered.
inline void BesideAnotherStation(const std::function<void(Hospital &hospital, const Meanwhile &meanwhile)> &test,
                                 Where where = Where::current())
{
    {
        Hospital hospital;
        test(hospital, [](const std::function<void()> &change) { change(); });
    }
    if (QTest::currentTestFailed())
        return;
    Hospital hospital;
    test(hospital, [&](const std::function<void()> &change) { ChangeAtCommit(hospital, change, where); });
}
