#include "RecordForm.h"

#include "components/CodeSearch.h"
#include "data/RecordDeletion.h"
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

void RecordForm::Delete(const QString &question, const RecordEdit<FormRecord> &edit, const std::function<void()> &erase,
                        const QString &outcome)
{
    if (!Ask(this, question, Answer::No))
        return;
    const RecordDeletion<FormRecord> deletion{.admission = edit.admission,
                                              .fields = edit.fields,
                                              .shown = edit.loaded,
                                              .find = [&] { return IfStored(edit.read()); },
                                              .erase = [&](const FormRecord &) { erase(); }};
    DeleteRecord(m_station, this, deletion, [&] {
        Tell(this, outcome);
        accept();
    });
}
