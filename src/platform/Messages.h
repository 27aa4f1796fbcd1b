#pragma once

#include "Literals.h"

#include <functional>

class QWidget;

enum class Icon { Information, Question, Warning, Critical };

struct Message {
    QString text;
    QString title;
    Icon icon;
    bool isQuestion;
};

// The program's only message boxes. They refuse to open while a transaction is open.
void Tell(QWidget *parent, const QString &text, Icon icon = Icon::Information, const QString &title = u"Notification"_s);
bool Ask(QWidget *parent, const QString &text, const QString &title = u"Confirmation"_s, Icon icon = Icon::Question);

// For tests: answers every message in place of a person, "true" for Yes. An empty function gives them back.
void AnswerMessages(std::function<bool(const Message &)> answer);
