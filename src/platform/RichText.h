#pragma once

#include <QString>

// A stored text that is RTF when it begins with "{\rtf", and plain otherwise. Of RTF, the paragraphs, bold, italic,
// underline, size and colour are kept. Any input will do, however broken, and nothing is loaded from outside.

// For a place where blanks are kept, such as <p class="text">
QString RichTextAsHtml(const QString &stored);

QString RichTextAsPlain(const QString &stored);
