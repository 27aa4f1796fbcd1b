#pragma once

#include "data/Patient.h"
#include "platform/look/Blinker.h"
#include "window/Window.h"

class QLabel;

// How to protect this patient and the others: the category of isolation, and the way to the note, which blinks while
// there is one.
class PrecautionSigns : public Guarded<QWidget>
{
    Q_OBJECT

public:
    PrecautionSigns(Station &station, QWidget *parent);

    void SetPatient(const Patient &patient) { m_patient = patient; }

    // Each reads its sign anew, and after a failure leaves it as it was
    void ShowNote();
    void ShowCategory();

protected:
    void Refresh() override { ShowNote(); }

private:
    Patient m_patient;
    QPushButton *const m_note;
    QLabel *const m_category;
    Blinker m_alert;
};
