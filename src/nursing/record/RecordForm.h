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

    // Lets the nurse pick a doctor, whose name goes into the box; false when she picks none. The box holds no code, so
    // a doctor from outside can be typed there.
    bool PickDoctor(QLineEdit &box);

    // Makes Enter search the doctor who was typed into this box. It does so only once, since a doctor from outside is
    // in no list.
    void SearchOnEnter(QLineEdit *doctor);
    virtual bool FindTypedDoctor(QLineEdit &box) { return PickDoctor(box); }

    void keyPressEvent(QKeyEvent *event) override;

    // Asks, erases the record that "edit" would change, tells and closes
    void Delete(const QString &question, const RecordEdit<FormRecord> &edit, const std::function<void()> &erase,
                const QString &outcome);

    const Patient m_patient;
    RecordBoxes m_boxes;

private:
    QLineEdit *m_typedDoctor = nullptr;    // the box of a doctor who was typed, until he is searched
};
