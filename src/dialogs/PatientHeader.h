#pragma once

#include "data/Patient.h"

#include <QFrame>

#include <memory>

namespace Ui {
class PatientHeader;
}

struct Station;

// The head of the chart: who the patient is, in letters that are read from a metre away, and the facts of his stay
class PatientHeader : public QFrame
{
    Q_OBJECT

public:
    explicit PatientHeader(QWidget *parent = nullptr);
    ~PatientHeader() override;

    void SetPatient(Station &station, const Patient &patient);
    void HideDoctorsButton();    // outside the chart
    void SetProblem(const QString &text);
    void SetBalance(const QString &text);

Q_SIGNALS:
    void DoctorsWanted();

private:
    const std::unique_ptr<Ui::PatientHeader> m_ui;
};
