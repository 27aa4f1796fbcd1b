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

// Nothing where the item is no antimicrobial, or not on its sixth day
std::optional<AntimicrobialNotice> FindSixthDayNotice(Station &station, const QString &admission,
                                                      const QString &request, const QString &item);

ReportOutcome ShowAntimicrobialNotice(Station &station, QWidget *parent, const Patient &patient,
                                      const AntimicrobialNotice &notice, const ReportOptions &options);

// Notes in the log-book that the request's notice was printed. Does nothing for an empty number, which a request has
// that the pharmacy took up at once.
void StampAntimicrobialPrint(Station &station, const QString &request, const QString &userId);
