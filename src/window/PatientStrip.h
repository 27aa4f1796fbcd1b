#pragma once

#include <QFrame>

class QLabel;
struct Patient;

// Whom a dialog is for: name, birth date, sex, admission number and room. A Window gets it from NamePatient.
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
