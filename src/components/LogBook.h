#pragma once

#include "data/Patient.h"
#include "data/Receipt.h"
#include "platform/text/Money.h"

struct Approval;
struct Station;

// One thing that a station requests from a department: an examination, a medicine, a supply.
struct LogBookLine {
    QString department;    // its revenue code
    QString item;
    QString description;
    double quantity = 1;
    std::optional<Money> amount = {};    // of the whole quantity; the department may price it later
    bool isStat = false;
    QString remarks = {};

    // Of a medicine
    QString dosage = {};
    std::optional<bool> isByGeneric = false;    // no value for a brand where the hospital goes by generics

    // Of an examination
    QString section = u" "_s;
    QString specimen = u"0"_s;
    QString transplant = u"0"_s;
    QString dialysis = u"0"_s;
    bool isAmPickUp = false;

    // Only the chart's examinations send these
    struct ExamDetails {
        bool isPortable = false;
        QString reason;
        QString reader;
        QString onCall;
        bool toInclude = false;
    };
    std::optional<ExamDetails> details = {};
};

// The lines of one Save, which share their patient, doctor, user and moment. Made and used inside a Posting's `write`.
class LogBook
{
public:
    LogBook(Station &station, const Patient &patient, const Doctor &doctor, const QString &userId);

    const QDateTime &Moment() const { return m_moment; }

    // Gives the line's request number, which is empty where the department has taken it up at once
    QString Append(const LogBookLine &line);

    // Tells billing that a supervisor let this line pass for a patient on cash basis
    void NoteBypass(const LogBookLine &line, const QString &request, const Approval &approval);

    Receipt MakeReceipt(const QString &procedure = u"STATION..Quorvin_FindPostedRequests"_s) const;

    // The row in the hospital's order, for its other procedures that take the same values or the first of them
    QVariantList Values(const LogBookLine &line) const;

private:
    QString FindRequest(const LogBookLine &line) const;

    Station &m_station;
    const Patient m_patient;
    const Doctor m_doctor;
    const QString m_userId;
    const QDateTime m_moment;
};
