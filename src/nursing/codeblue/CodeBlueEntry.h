#pragma once

#include "CodeBlue.h"
#include "data/Patient.h"
#include "window/Posting.h"

class DateEdit;
class MomentBoxes;
class QPlainTextEdit;
class TimeEdit;

// Entering or correcting one event, which the log's panel and the dialog do alike
class CodeBlueEntry
{
public:
    enum class LogNewEvent { No, Yes };

    struct Boxes {
        DateEdit *date;
        TimeEdit *time;
        QPlainTextEdit *remarks;
    };

    CodeBlueEntry(Station &station, const Patient &patient, LogNewEvent log, QWidget *window);

    // Shows the event in the boxes. A new one gets the moment at which the nurse begins to enter it.
    void Begin(const Boxes &boxes, const CodeBlueEvent &event);

    // Asks for the acting user and stores the event, with "outcome" in front of the remarks. Once the nurse is told
    // that it is saved, "then" runs.
    void Save(const QString &outcome, const std::function<void()> &then);

private:
    Station &m_station;
    const Patient m_patient;
    const LogNewEvent m_log;
    QWidget *const m_window;
    Posting m_posting;
    Boxes m_boxes{};
    MomentBoxes *m_attended = nullptr;
    CodeBlueEvent m_event;
    QString m_shownRemarks;    // the box changes line ends
};
