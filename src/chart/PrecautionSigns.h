#pragma once

#include "data/Patient.h"
#include "data/Window.h"
#include "platform/Blinker.h"

class QLabel;

// How to protect this patient and the others: the category of isolation, and the way to the note, which blinks while
// there is one.
class PrecautionSigns : public Guarded<QWidget>
{
    Q_OBJECT

public:
    PrecautionSigns(Station &station, QWidget *parent);

    void SetPatient(const Patient &patient);

protected:
    void Refresh() override { ShowNote(); }

private:
    void ShowNote();
    void ShowCategory();

    Patient m_patient;
    QPushButton *const m_note;
    QLabel *const m_category;
    Blinker m_alert;
    QTimer m_minute;
};
