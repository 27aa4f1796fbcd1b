#pragma once

#include "Literals.h"

#include <stdexcept>

enum class Icon { Information, Question, Warning, Critical };    // of a message

// Why something may not be done. A check gives it back and shows nothing; the window that asked tells the nurse.
struct Refusal {
    QString text;
    Icon icon = Icon::Information;
    QString title = u"Notification"_s;
};

// A refusal that ends the action wherever it is found, also inside a transaction. The nurse is told its text alone:
// it is nothing for the IT department.
class Refused : public std::runtime_error
{
public:
    explicit Refused(const Refusal &refusal) : std::runtime_error(refusal.text.toStdString()), refusal(refusal) { }

    const Refusal refusal;
};
