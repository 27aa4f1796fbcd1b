#include "CodeBlueEntry.h"

#include "data/Station.h"
#include "platform/boxes/MomentBoxes.h"
#include "platform/database/Database.h"
#include "platform/messages/Messages.h"
#include "platform/text/Formats.h"
#include "startup/ActingUser.h"

#include <QPlainTextEdit>

CodeBlueEntry::CodeBlueEntry(Station &station, const Patient &patient, LogNewEvent log, QWidget *window)
    : m_station(station), m_patient(patient), m_log(log), m_window(window), m_posting(station, window)
{
}

void CodeBlueEntry::Begin(const Boxes &boxes, const CodeBlueEvent &event)
{
    m_boxes = boxes;
    m_event = event;
    if (!m_attended)
        m_attended = new MomentBoxes(m_station.database, boxes.date, boxes.time, MomentBoxes::Latest::Now);
    m_attended->SetEarliest(m_patient.FirstRecordDay());
    if (event.sequence.isEmpty())
        m_attended->ProposeNow();
    else
        m_attended->Show(event.attended);
    m_attended->StandStill();    // it has happened before she describes it
    boxes.remarks->setPlainText(event.remarks);
    m_shownRemarks = boxes.remarks->toPlainText();
}

void CodeBlueEntry::Save(const QString &outcome, const std::function<void()> &then)
{
    const QString typed = m_boxes.remarks->toPlainText();
    CodeBlueEvent event = m_event;
    event.attended = m_attended->Moment();
    event.remarks = outcome + (typed == m_shownRemarks ? m_event.remarks : WithCrLf(typed));
    const auto user = ConfirmActingUser(m_station, m_window, m_patient);
    if (!user)
        return;

    const QString admission = m_patient.admission, userId = user->id;
    if (event.sequence.isEmpty()) {
        m_posting.Post([&] { return AddCodeBlue(m_station, admission, event, userId); },
                       [this, then, admission, userId](const AddedCodeBlue &added) {
                           if (m_log == LogNewEvent::Yes)
                               LogCodeBlue(m_station, u"NEW"_s, admission, added.event, userId);
                           Tell(m_window, u"Successfully added new record."_s);
                           then();
                       });
        return;
    }
    const RecordEdit<CodeBlueEvent> edit{
        .admission = admission, .fields = CodeBlueFields(), .loaded = m_event, .entered = event, .read = [&] {
            return StillStored(FindCodeBlue(m_station, admission, event.sequence),
                               u"Nothing was saved: this code blue record has been deleted meanwhile."_s);
        }};
    SaveRecord(
        m_station, m_window, edit, [this](const CodeBlueEvent &changed) { ChangeCodeBlue(m_station, changed); },
        [&](const CodeBlueEvent &stored) {
            LogCodeBlue(m_station, u"UPDATE"_s, admission, stored, userId);
            Tell(m_window, u"Successfully updated record."_s);
            then();
        });
}
