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

    // Reads the page's content. A failure leaves by itself, and the page then allows no change to what it lacks.
    virtual void Load() = 0;

    // Something typed that would be lost; the chart asks before it closes
    virtual bool HasUnsavedText() const { return false; }

    // Load leaves alone what is being typed. The chart reads no other page over unsaved text.
    virtual bool KeepsTypedText() const { return false; }

    // Orders that no department has yet. SendOrders says whether they have gone out.
    virtual bool HasUnsentOrders() const { return false; }
    virtual bool SendOrders() { return true; }

    // The chart has loaded its patient anew
    virtual void SetPatient(const Patient &patient) { m_patient = patient; }

    // The nurse has moved her patient herself. What another station does must not go unseen.
    virtual void FollowMove(const QString & /*room*/) { }

Q_SIGNALS:
    // The page has saved or found something that the patient's header shows, such as a charge or a diagnosis. After a
    // save it says what was saved, for the case that the patient cannot be read then.
    void PatientChanged(const QString &saved = {});

protected:
    Patient m_patient;
    const Mode m_mode;
};
