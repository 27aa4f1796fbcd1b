#pragma once

#include "platform/text/Refused.h"

#include <functional>
#include <optional>

class QWidget;

// The answer to a question, or the one that is preset. Neither is for a question that may open while the nurse types:
// no button has the Enter key.
enum class Answer { No, Yes, Neither };

struct Message {
    QString text;
    QString title;
    Icon icon;
    std::optional<Answer> preset = {};    // of a question: the button that Enter presses
    bool isRefusal = false;               // the nurse must correct what she has entered
    bool isUnasked = false;               // a timer shows it, and not something that she did
};

// The program's only message boxes. They refuse to open while a transaction is open.
void Tell(QWidget *parent, const QString &text, Icon icon = Icon::Information,
          const QString &title = u"Notification"_s);
// Tells the nurse what she must correct in her entries. What she goes on typing does not close it.
void TellRefusal(QWidget *parent, const QString &text, Icon icon = Icon::Information,
                 const QString &title = u"Notification"_s);
// Tells what a timer has found. It may open between two keys that the nurse presses, so no Enter closes it.
void TellUnasked(QWidget *parent, const QString &text);
bool Ask(QWidget *parent, const QString &text, Icon icon = Icon::Question, const QString &title = u"Confirmation"_s,
         Answer preset = Answer::Yes);
bool Ask(QWidget *parent, const QString &text, Answer preset);

// For tests: answers every message in place of a person, "true" for Yes. An empty function gives them back.
void AnswerMessages(std::function<bool(const Message &)> answer);
