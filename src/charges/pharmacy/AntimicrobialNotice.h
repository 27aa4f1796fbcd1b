#pragma once

#include "window/Report.h"

struct Patient;

// An antimicrobial on its sixth day, which the doctor is asked to review
struct AntimicrobialNotice {
    QString antimicrobial;
    QDateTime firstDay;
    QDateTime written;

    QDateTime Expiration() const { return written.addDays(1); }
};

// Nothing for any other item, or on any other day
std::optional<AntimicrobialNotice> FindSixthDayNotice(Station &station, const QString &admission,
                                                      const QString &request, const QString &item);

ReportOutcome ShowAntimicrobialNotice(Station &station, QWidget *parent, const Patient &patient,
                                      const AntimicrobialNotice &notice, const ReportOptions &options);

// Marks the request's rows of the log-book as printed; without a number there are none
void StampAntimicrobialPrint(Station &station, const QString &request, const QString &userId);
