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

    // An event without a time is proposed the moment at which the nurse began to enter it
    void Begin(const Boxes &boxes, const CodeBlueEvent &event);

    // Asks for the acting user and stores the remarks behind the outcome. "Then" runs once the nurse is told.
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
