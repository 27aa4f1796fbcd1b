#include "RecordForm.h"

#include "components/CodeSearch.h"
#include "platform/keys/Keys.h"
#include "platform/messages/Messages.h"
#include "window/RecordDeletion.h"

#include <QKeyEvent>
#include <QLineEdit>

RecordForm::RecordForm(Station &station, const Patient &patient, QWidget *parent)
    : Window(station, parent), m_patient(patient)
{
}

bool RecordForm::PickDoctor(QLineEdit &box)
{
    m_typedDoctor = nullptr;
    const auto doctor = FindDoctor(m_station, this, box.text().trimmed());
    if (doctor)
        box.setText(doctor->CompleteName);
    box.setFocus();
    return doctor.has_value();
}

void RecordForm::SearchOnEnter(QLineEdit *doctor)
{
    connect(doctor, &QLineEdit::textEdited, this, [this, doctor] { m_typedDoctor = doctor; });
}

void RecordForm::keyPressEvent(QKeyEvent *event)
{
    if (!IsEnter(event->key()) || !m_typedDoctor || focusWidget() != m_typedDoctor)
        return Window::keyPressEvent(event);
    Attempt([this] {
        if (FindTypedDoctor(*std::exchange(m_typedDoctor, nullptr)))
            MoveOn();
    });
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
