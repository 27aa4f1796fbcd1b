#pragma once

#include <QFrame>

class QLabel;
struct Patient;

// Names the patient on top of a dialog: name, birth date, sex, admission number and room. Window::NamePatient shows it.
class PatientStrip : public QFrame
{
    Q_OBJECT

public:
    explicit PatientStrip(QWidget *parent);

    void SetPatient(const Patient &patient);

private:
    QLabel *const m_name;
    QLabel *const m_facts;
};
