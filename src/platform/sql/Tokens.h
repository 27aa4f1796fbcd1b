#pragma once

#include <QList>
#include <QString>

// The words of a T-SQL text.
struct Token {
    enum Kind { Word, Name, Text, Number, Variable, Placeholder, Symbol, End };

    Kind kind;
    QString text;    // without quotes or brackets; a variable keeps its "@"
    int position;

    bool Is(QStringView word) const
    {
        return (kind == Word || kind == Symbol) && text.compare(word, Qt::CaseInsensitive) == 0;
    }
};

QList<Token> Tokenize(const QString &sql);
