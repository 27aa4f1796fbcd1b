#pragma once

#include <QElapsedTimer>
#include <QFrame>

class QProgressBar;

// "Loading Patient Records" over the chart, while its reads take longer than a blink. Nothing else is painted
// meanwhile, so whoever reads calls Advance between two reads.
class LoadingMeter : public QFrame
{
    Q_OBJECT

public:
    explicit LoadingMeter(QWidget *chart);

    void Advance(double share);    // of the work that is done, from 0 to 1

private:
    QProgressBar *const m_bar;
    QElapsedTimer m_reading;
};
