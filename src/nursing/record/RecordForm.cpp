#include "RecordForm.h"

#include "components/CodeSearch.h"
#include "platform/Messages.h"

#include <QLineEdit>

RecordForm::RecordForm(Station &station, const Patient &patient, QWidget *parent)
    : Window(station, parent), m_patient(patient)
{
}

bool RecordForm::PickDoctor(QLineEdit &box)
{
    const auto doctor = FindDoctor(m_station, this, box.text().trimmed());
    if (doctor)
        box.setText(doctor->CompleteName);
    box.setFocus();
    return doctor.has_value();
}

void RecordForm::DeleteRecord(const QString &question, const std::function<void()> &erase, const QString &outcome)
{
    if (!Ask(this, question))
        return;
    erase();
    Tell(this, outcome);
    accept();
}
