#pragma once

#include "platform/messages/Messages.h"

// A question about one patient of many, which names him
bool AskAbout(QWidget *parent, const QString &name, const QString &admission, const QString &question,
              Icon icon = Icon::Question, Answer preset = Answer::Yes);
