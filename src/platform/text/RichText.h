#pragma once

#include <QString>

// A stored text that is RTF when it begins with "{\rtf", and plain otherwise. Of RTF, the paragraphs and the look of
// the letters are kept; what the writer hid or deleted is left out. Any input will do, however broken, and nothing is
// loaded from outside.

// For a place where blanks are kept, such as <p class="text">
QString RichTextAsHtml(const QString &stored);

// Without the words that were struck out, and with 10^5 for a raised 5
QString RichTextAsPlain(const QString &stored);
