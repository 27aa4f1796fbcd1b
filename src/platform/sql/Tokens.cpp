#include "Tokens.h"

#include "platform/Database.h"

namespace {

bool IsNameCharacter(QChar c)
{
    return c.isLetterOrNumber() || c == u'_' || c == u'$' || c == u'#';
}

// The text up to its closing quote; a doubled quote stands for itself
QString ReadQuoted(const QString &sql, int &at, QChar close)
{
    QString text;
    for (++at; at < sql.size(); ++at) {
        if (sql[at] == close) {
            if (at + 1 >= sql.size() || sql[at + 1] != close) {
                ++at;
                return text;
            }
            ++at;
        }
        text += sql[at];
    }
    throw DatabaseError(DatabaseError::Statement, u"A text in this statement has no end: %1"_s.arg(text.left(40)));
}

void SkipComment(const QString &sql, int &at)
{
    const bool isBlock = sql[at] == u'/';
    const qsizetype end = sql.indexOf(isBlock ? u"*/"_s : u"\n"_s, at);
    at = end < 0 ? int(sql.size()) : int(end) + (isBlock ? 2 : 1);
}

}

QList<Token> Tokenize(const QString &sql)
{
    static const QStringList pairs{u"<>"_s, u"<="_s, u">="_s, u"!="_s};

    QList<Token> tokens;
    int at = 0;
    while (at < sql.size()) {
        const QChar c = sql[at];
        const QChar next = at + 1 < sql.size() ? sql[at + 1] : QChar();
        const int start = at;
        const auto word = [&] {
            while (at < sql.size() && IsNameCharacter(sql[at]))
                ++at;
            return sql.mid(start, at - start);
        };

        if (c.isSpace()) {
            ++at;
        } else if ((c == u'-' && next == u'-') || (c == u'/' && next == u'*')) {
            SkipComment(sql, at);
        } else if (c == u'\'' || (c.toUpper() == u'N' && next == u'\'')) {
            at += c != u'\'';
            tokens.append({Token::Text, ReadQuoted(sql, at, u'\''), start});
        } else if (c == u'[' || c == u'"') {
            tokens.append({Token::Name, ReadQuoted(sql, at, c == u'[' ? u']' : u'"'), start});
        } else if (c == u'@') {
            while (at < sql.size() && sql[at] == u'@')
                ++at;
            tokens.append({Token::Variable, word(), start});
        } else if (c.isDigit() || (c == u'.' && next.isDigit())) {
            while (at < sql.size() && (sql[at].isDigit() || sql[at] == u'.'))
                ++at;
            tokens.append({Token::Number, sql.mid(start, at - start), start});
        } else if (IsNameCharacter(c)) {
            tokens.append({Token::Word, word(), start});
        } else if (c == u'?') {
            tokens.append({Token::Placeholder, u"?"_s, at++});
        } else {
            const bool isPair = pairs.contains(sql.mid(at, 2));
            tokens.append({Token::Symbol, sql.mid(at, isPair ? 2 : 1), start});
            at += isPair ? 2 : 1;
        }
    }
    tokens.append({Token::End, {}, int(sql.size())});
    return tokens;
}
