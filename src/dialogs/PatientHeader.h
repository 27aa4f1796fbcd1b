#pragma once

#include "data/Patient.h"

#include <QFrame>

#include <memory>

namespace Ui {
class PatientHeader;
}

struct Station;

// Who the chart is about, to be read from a metre away, and what the hospital knows of the stay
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
