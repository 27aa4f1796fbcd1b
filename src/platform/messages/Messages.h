#pragma once

#include "platform/text/Refused.h"

#include <functional>
#include <optional>

class QWidget;

enum class Answer { No, Yes, Neither };    // the last is preset where a question comes while she types

struct Message {
    QString text;
    QString title;
    Icon icon;
    std::optional<Answer> preset = {};    // of a question: the button that Enter presses
    bool isRefusal = false;               // of what she has entered
    bool isUnasked = false;               // set off by no key of hers
};

// The program's only message boxes. They refuse to open while a transaction is open.
void Tell(QWidget *parent, const QString &text, Icon icon = Icon::Information,
          const QString &title = u"Notification"_s);
// The same of what she has entered and must correct. What she types on does not close it.
void TellRefusal(QWidget *parent, const QString &text, Icon icon = Icon::Information,
                 const QString &title = u"Notification"_s);
// Of what a timer has found. It may open between two of her keys, and no Enter closes it.
void TellUnasked(QWidget *parent, const QString &text);
bool Ask(QWidget *parent, const QString &text, Icon icon = Icon::Question, const QString &title = u"Confirmation"_s,
         Answer preset = Answer::Yes);
bool Ask(QWidget *parent, const QString &text, Answer preset);

// For tests: answers every message in place of a person, "true" for Yes. An empty function gives them back.
void AnswerMessages(std::function<bool(const Message &)> answer);
