#pragma once

#include "RequestLine.h"
#include "data/Patient.h"
#include "data/Receipt.h"
#include "startup/ActingUser.h"

// The statements that send the lines of one Save. Each runs inside a Posting.

struct SentRequests {
    QDateTime moment;
    QStringList numbers;    // one for each line; empty where the department took it up at once
    Receipt receipt;
};
SentRequests SendRequests(Station &station, const Patient &patient, const QString &department,
                          const QList<RequestLine> &lines, const Doctor &doctor, const QString &userId,
                          const std::optional<Approval> &approval);

Receipt SendHomeMeds(Station &station, const Patient &patient, const QList<RequestLine> &lines, const Doctor &doctor,
                     const QString &userId);

struct SentTranscription {
    QString assessment;    // the number of the note
    Receipt receipt;
};
// In the name of the attending doctor and of the user who is logged in
SentTranscription SendTranscription(Station &station, const Patient &patient, const QList<RequestLine> &lines);
