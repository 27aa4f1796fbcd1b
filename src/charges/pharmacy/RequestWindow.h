#pragma once

#include "EntryWindow.h"
#include "SendRequests.h"
#include "dialogs/BeginSave.h"

// The base of the two windows whose lines go into the log-book: they check, send, show the form and close
class RequestWindow : public EntryWindow
{
    Q_OBJECT

protected:
    struct Department {
        EntryProfile profile;
        RequestGate saveGate, coverGate;
        QString name;    // as the note under the grid calls it
        QString retryQuestion;
        QString formCaption;
    };

    // With the approval, a supervisor lets the requests of this one window pass as urgent
    RequestWindow(Station &station, const Patient &patient, const Department &department,
                  const std::optional<Approval> &approval, QWidget *parent);

    // Gives the test of who pays for the lines, which the save makes in its transaction. Nothing when they exceed the
    // patient's credit limit: the nurse has then been told.
    virtual std::optional<SaveTests::Test> TestCover(const QList<RequestLine> &lines);

    // Whether the doctor may order the lines. After a "no" the nurse has been told why.
    virtual bool ValidateLicense(const QList<RequestLine> &, const Doctor &) { return true; }

    // Runs for each line that was sent, after the form
    virtual void FollowUp(const RequestLine &, const QString & /*request*/, const ActingUser &) { }

    static inline const QString wereSent = u"The requests were sent. Do not enter them again."_s;

private:
    void Save() final;
    void Finish(const QList<RequestLine> &lines, const SentRequests &sent, const ActingUser &user);

    const Department m_department;
    const std::optional<Approval> m_approval;
};
