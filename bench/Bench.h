#pragma once

#include <QElapsedTimer>

#include <algorithm>
#include <cstdio>
#include <functional>

// The best of several runs, in microseconds for each of "count" repetitions
inline double Microseconds(int count, const std::function<void()> &action)
{
    double best = 1e18;
    for (int run = 0; run < 5; ++run) {
        QElapsedTimer time;
        time.start();
        for (int i = 0; i < count; ++i)
            action();
        best = std::min(best, time.nsecsElapsed() / 1000.0 / count);
    }
    return best;
}
