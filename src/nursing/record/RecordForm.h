#pragma once

#include "RecordBoxes.h"
#include "data/Patient.h"
#include "window/Window.h"

// The base of the windows that keep one record for an admission
class RecordForm : public Window
{
    Q_OBJECT

protected:
    RecordForm(Station &station, const Patient &patient, QWidget *parent);

    // The box holds a name and no code, so a doctor from outside can be typed. False when none was picked.
    bool PickDoctor(QLineEdit &box);

    // Enter behind what she has typed there searches the doctor, but only once: one from outside is in no list
    void SearchOnEnter(QLineEdit *doctor);
    virtual bool FindTypedDoctor(QLineEdit &box) { return PickDoctor(box); }

    void keyPressEvent(QKeyEvent *event) override;

    // Asks, erases the record that "edit" would change, tells and closes
    void Delete(const QString &question, const RecordEdit<FormRecord> &edit, const std::function<void()> &erase,
                const QString &outcome);

    const Patient m_patient;
    RecordBoxes m_boxes;

private:
    QLineEdit *m_typedDoctor = nullptr;    // until he was searched
};
