#include "Tokens.h"

#include <QSet>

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

std::vector<Token> Tokenize(const QString &sql)
{
    static const QStringList pairs{u"<>"_s, u"<="_s, u">="_s, u"!="_s};

    std::vector<Token> tokens;
    int placeholders = 0;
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
            tokens.push_back({Token::Text, ReadQuoted(sql, at, u'\'')});
        } else if (c == u'[' || c == u'"') {
            tokens.push_back({Token::Name, ReadQuoted(sql, at, c == u'[' ? u']' : u'"')});
        } else if (c == u'@') {
            while (at < sql.size() && sql[at] == u'@')
                ++at;
            tokens.push_back({Token::Variable, word()});
        } else if (c.isDigit() || (c == u'.' && next.isDigit())) {
            while (at < sql.size() && (sql[at].isDigit() || sql[at] == u'.'))
                ++at;
            if (at < sql.size() && (sql[at].toLower() == u'e' || sql[at].toLower() == u'x'))
                throw DatabaseError(DatabaseError::Statement,
                                    u"The embedded hospital does not know the number %1."_s.arg(word()));
            tokens.push_back({Token::Number, sql.mid(start, at - start)});
        } else if (IsNameCharacter(c)) {
            tokens.push_back({Token::Word, word()});
        } else if (c == u'?') {
            tokens.push_back({Token::Placeholder, u"?"_s, placeholders++});
            ++at;
        } else {
            const bool isPair = pairs.contains(sql.mid(at, 2));
            tokens.push_back({Token::Symbol, sql.mid(at, isPair ? 2 : 1)});
            at += isPair ? 2 : 1;
        }
    }
    tokens.push_back({Token::End, {}, placeholders});
    return tokens;
}

QSet<QString> Words(const QString &text)
{
    const QStringList words = text.split(u' ');
    return {words.begin(), words.end()};
}

bool IsReserved(const Token &token)
{
    static const QSet<QString> words = Words(
        u"ADD ALL ALTER AND ANY AS ASC AUTHORIZATION BACKUP BEGIN BETWEEN BREAK BROWSE BULK BY CASCADE CASE CHECK "
        "CHECKPOINT CLOSE CLUSTERED COALESCE COLLATE COLUMN COMMIT COMPUTE CONSTRAINT CONTAINS CONTINUE CONVERT "
        "CREATE CROSS CURRENT CURRENT_DATE CURRENT_TIME CURRENT_TIMESTAMP CURRENT_USER CURSOR DATABASE DBCC "
        "DEALLOCATE DECLARE DEFAULT DELETE DENY DESC DISTINCT DISTRIBUTED DOUBLE DROP ELSE END ERRLVL ESCAPE EXCEPT "
        "EXEC EXECUTE EXISTS EXIT EXTERNAL FETCH FILE FILLFACTOR FOR FOREIGN FREETEXT FROM FULL FUNCTION GO GOTO GRANT "
        "GROUP HAVING HOLDLOCK IDENTITY IF IN INDEX INNER INSERT INTERSECT INTO IS JOIN KEY KILL LEFT LIKE LINENO "
        "MERGE NATIONAL NOCHECK NONCLUSTERED NOT NULL NULLIF OF OFF OFFSETS ON OPEN OPTION OR ORDER OUTER OVER "
        "PERCENT PIVOT PLAN PRIMARY PRINT PROC PROCEDURE PUBLIC RAISERROR READ RECONFIGURE REFERENCES REPLICATION "
        "RESTORE RESTRICT RETURN REVERT REVOKE RIGHT ROLLBACK ROWCOUNT RULE SAVE SCHEMA SELECT SESSION_USER SET "
        "SHUTDOWN SOME STATISTICS SYSTEM_USER TABLE THEN TO TOP TRAN TRANSACTION TRIGGER TRUNCATE UNION UNIQUE "
        "UNPIVOT UPDATE USE USER VALUES VARYING VIEW WAITFOR WHEN WHERE WHILE WITH"_s);
    return token.kind == Token::Word && words.contains(token.text.toUpper());
}

bool IsName(const Token &token)
{
    return token.kind == Token::Name || (token.kind == Token::Word && !IsReserved(token));
}

}

void Reject(const QString &what)
{
    throw Rejection(DatabaseError::Statement, u"A SQL Server refuses "_s + what);
}

TokenReader::TokenReader(const QString &sql) : m_tokens(Tokenize(sql)) { }

const Token &TokenReader::Take()
{
    const Token &token = Peek();
    ++m_at;
    return token;
}

bool TokenReader::Accept(QStringView word)
{
    const bool isNext = Peek().Is(word);
    m_at += isNext;
    return isNext;
}

void TokenReader::Expect(QStringView word)
{
    if (!Accept(word))
        Refuse(Peek().kind == Token::End ? u"the end, where %1 should stand"_s.arg(word) : Peek().text);
}

bool TokenReader::IsName() const
{
    return ::IsName(Peek());
}

bool TokenReader::EndsStatement() const
{
    static const QSet<QString> words = Words(
        u"BEGIN CREATE DECLARE DELETE ELSE END EXEC EXECUTE IF INSERT RAISERROR RETURN SELECT SET UPDATE WHILE"_s);
    return Peek().kind == Token::End || Peek().Is(u";")
        || (Peek().kind == Token::Word && words.contains(Peek().text.toUpper()));
}

QString TokenReader::TakeName()
{
    if (Peek().kind != Token::Word && Peek().kind != Token::Name)
        Refuse(Peek().text);
    QStringList parts{Take().text};
    while (Accept(u"."))
        parts.append(Peek().Is(u".") ? QString() : Take().text);
    if (parts.size() == 3 && parts[1].compare(u"dbo", Qt::CaseInsensitive) == 0)
        parts[1].clear();
    return parts.join(u'.');
}

QString TokenReader::TakeColumnName()
{
    if (IsReserved(Peek()))
        Reject(u"the reserved word %1 as a name"_s.arg(Peek().text));
    if (!IsName())
        Refuse(Peek().text);
    return Take().text;
}

QString TokenReader::ColumnNameSince(int position) const
{
    int end = m_at;
    while (end - position > 2 && m_tokens[size_t(position)].Is(u"(") && m_tokens[size_t(end - 1)].Is(u")"))
        ++position, --end;
    const bool isBare = end - position == 1 || (end - position == 3 && m_tokens[size_t(position + 1)].Is(u"."));
    return isBare && ::IsName(m_tokens[size_t(end - 1)]) ? m_tokens[size_t(end - 1)].text : QString();
}

QString TokenReader::List(const std::function<QString()> &item)
{
    QString sql = item();
    while (Accept(u","))
        sql += u", "_s + item();
    return sql;
}

// Locks need no hints here, where a writer holds the whole file
void TokenReader::SkipHints()
{
    if (!Accept(u"WITH"))
        return;
    Expect(u"(");
    List([this] { return Take().text; });
    Expect(u")");
}

int TokenReader::PlaceholderCount() const
{
    return m_tokens.back().ordinal;
}

QString TokenReader::Surroundings() const
{
    QString near = u"... "_s;
    for (int i = qMax(0, m_at - 10); i < qMin(m_at + 4, int(m_tokens.size())); ++i)
        near += m_tokens[size_t(i)].text + u' ';
    return near + u"..."_s;
}

void TokenReader::Refuse(const QString &what) const
{
    throw DatabaseError(DatabaseError::Statement,
                        u"The embedded hospital does not know \"%1\" here: %2"_s.arg(what, Surroundings()));
}
