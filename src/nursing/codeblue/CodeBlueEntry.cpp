#include "CodeBlueEntry.h"

#include "data/Station.h"
#include "platform/Database.h"
#include "platform/Formats.h"
#include "platform/Messages.h"
#include "startup/ActingUser.h"

#include <QDateTimeEdit>
#include <QPlainTextEdit>

CodeBlueEntry::CodeBlueEntry(Station &station, const Patient &patient, LogNewEvent log, QWidget *window)
    : m_station(station), m_patient(patient), m_log(log), m_window(window), m_posting(station, window)
{
}

void CodeBlueEntry::Begin(const Boxes &boxes, const CodeBlueEvent &event)
{
    const QDateTime attended = event.attended.isValid() ? event.attended : m_station.database.Now();
    m_boxes = boxes;
    m_event = event;
    boxes.date->setDate(attended.date());
    boxes.time->setTime(attended.time());
    boxes.remarks->setPlainText(event.remarks);
    m_shownRemarks = boxes.remarks->toPlainText();
}

void CodeBlueEntry::Save(const QString &outcome, const std::function<void()> &then)
{
    const auto user = ConfirmActingUser(m_station, m_window, m_patient);
    if (!user)
        return;
    const QString typed = m_boxes.remarks->toPlainText();
    CodeBlueEvent event = m_event;
    event.attended = QDateTime(m_boxes.date->date(), m_boxes.time->time());
    event.remarks = outcome + (typed == m_shownRemarks ? m_event.remarks : WithCrLf(typed));

    if (event.sequence.isEmpty()) {
        m_posting.Post([&] { return AddCodeBlue(m_station, m_patient.admission, event, user->id, m_log); },
                       [this, then] {
                           Tell(m_window, u"Successfully added new record."_s);
                           then();
                       });
        return;
    }
    ChangeCodeBlue(m_station, m_patient.admission, event, user->id);
    Tell(m_window, u"Successfully updated record."_s);
    then();
}
