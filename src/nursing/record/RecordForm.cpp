#include "RecordForm.h"

#include "components/CodeSearch.h"
#include "platform/Keys.h"
#include "platform/Messages.h"

#include <QKeyEvent>
#include <QLineEdit>
#include <QPushButton>
#include <QScrollArea>
#include <QToolButton>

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

void RecordForm::MoveOn()
{
    focusNextChild();
    if (qobject_cast<QToolButton *>(focusWidget()))
        focusNextChild();
    if (auto *area = findChild<QScrollArea *>())
        area->ensureWidgetVisible(focusWidget());
}

void RecordForm::keyPressEvent(QKeyEvent *event)
{
    if (IsEnter(event->key()) && !qobject_cast<QPushButton *>(focusWidget())
        && !qobject_cast<QToolButton *>(focusWidget()))
        MoveOn();
    else
        Window::keyPressEvent(event);
}
