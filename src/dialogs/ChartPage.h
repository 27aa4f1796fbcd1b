#pragma once

#include "data/Patient.h"
#include "window/Window.h"

// One page of a patient's chart. It knows its patient and whether it may be written on, but not where it
// stands: the chart shows it, and so does a viewer of past admissions.
class ChartPage : public Guarded<QWidget>
{
    Q_OBJECT

public:
    enum Mode { Editable, ReadOnly };

    ChartPage(Station &station, const Patient &patient, Mode mode, QWidget *parent);

    // Reads the page's content. Throws when that fails; the page then allows no change to what it could not read.
    virtual void Load() = 0;

    // Whether something typed would be lost; the chart asks before it closes
    virtual bool HasUnsavedText() const { return false; }

    // Whether Load leaves unsaved text as it is. Otherwise the chart does not load the page again while it has some.
    virtual bool KeepsTypedText() const { return false; }

    // Whether orders were entered here that are not sent yet. SendOrders is true when it has sent them.
    virtual bool HasUnsentOrders() const { return false; }
    virtual bool SendOrders() { return true; }

    // The chart has loaded its patient anew
    virtual void SetPatient(const Patient &patient) { m_patient = patient; }

    // The nurse has just moved the patient into this room from his chart. Only then does a page go on with the new
    // room: a move by another station must still refuse its save.
    virtual void FollowMove(const QString & /*room*/) { }

Q_SIGNALS:
    // The page has saved or found something that the patient's header shows, such as a charge or a diagnosis, so that
    // the chart reads the patient anew. If that fails, the nurse is also told what was saved.
    void PatientChanged(const QString &saved = {});

protected:
    Patient m_patient;
    const Mode m_mode;
};
