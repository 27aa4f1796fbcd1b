#pragma once

#include <QGroupBox>

class QLabel;
struct Patient;
struct Station;

// The frame "Patient Information" of the windows for returns
class PatientFacts : public QGroupBox
{
    Q_OBJECT

public:
    explicit PatientFacts(QWidget *parent = nullptr);

    void Show(Station &station, const Patient &patient);
    void SetNumberCaption(const QString &caption);

private:
    QList<QLabel *> m_captions;
    QList<QLabel *> m_values;
};
