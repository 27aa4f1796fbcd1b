#include "Schema.h"

#include "Translator.h"
#include "platform/text/Literals.h"

namespace {

const QString identity = u"INTEGER"_s;    // only a key of this very type is counted up by SQLite

// With "real" before its type an amount stays a fraction in SQLite, also where it happens to be whole
QString Declaration(const QString &table, const QString &column, const SqlType &type)
{
    if (type.kind != SqlType::Text)
        return type.IsExactFraction() ? u"real "_s + type.Name() : type.Name();
    if (type.size == 0)
        return u"text COLLATE TSQL"_s;
    return u"%1 COLLATE TSQL CONSTRAINT [%2.%3 is too short for this text] CHECK (length([%3]) <= %4)"_s.arg(
        type.Name(), table, column, QString::number(type.size));
}

qint64 IdentitySeed(Translator &text)
{
    if (!text.Accept(u"("))
        return 1;
    const qint64 seed = text.Take().text.toLongLong();
    text.Expect(u",");
    if (text.Take().text != u"1" || seed < 1)
        text.Refuse(u"an identity that starts below 1 or does not count by 1"_s);
    text.Expect(u")");
    return seed;
}

QString ColumnList(Translator &text)
{
    QString columns;
    text.Expect(u"(");
    while (!text.Accept(u")")) {
        columns += u'[' + text.Take().text + u']';
        columns += text.Accept(u"DESC") ? u" DESC"_s : QString();
        columns += text.Accept(u",") ? u", "_s : QString();
    }
    return u'(' + columns + u')';
}

QStringList CreateTable(Translator &text, const QString &database)
{
    const QString table = database + u".."_s + text.TakeName();
    QStringList parts;
    QStringList seeding;
    text.Expect(u"(");
    do {
        if (text.Accept(u"PRIMARY")) {
            text.Expect(u"KEY");
            parts.append(u"PRIMARY KEY "_s + ColumnList(text));
            continue;
        }
        if (text.Accept(u"UNIQUE")) {
            parts.append(u"UNIQUE "_s + ColumnList(text));
            continue;
        }
        const QString column = text.TakeColumnName();
        const SqlType type = ReadType(text);
        QString part = u'[' + column + u"] "_s + Declaration(table, column, type);
        while (!text.Peek().Is(u",") && !text.Peek().Is(u")")) {
            if (text.Accept(u"IDENTITY")) {
                if (const qint64 seed = IdentitySeed(text); seed > 1)
                    seeding.append(u"INSERT INTO sqlite_sequence VALUES (%1, %2)"_s.arg(Quoted(table)).arg(seed - 1));
                part = u"[%1] %2 PRIMARY KEY AUTOINCREMENT"_s.arg(column, identity);
            } else if (text.Accept(u"PRIMARY")) {
                text.Expect(u"KEY");
                if (!part.contains(u"PRIMARY KEY"))
                    part += u" NOT NULL PRIMARY KEY"_s;
            } else if (text.Accept(u"DEFAULT")) {
                part += u" DEFAULT ("_s + Stored(text.Value(), type).sql + u')';
            } else if (text.Accept(u"NOT")) {
                text.Expect(u"NULL");
                part += u" NOT NULL"_s;
            } else {
                text.Expect(u"NULL");
            }
        }
        parts.append(part);
    } while (text.Accept(u","));
    text.Expect(u")");
    return QStringList{u"CREATE TABLE [%1] (%2)"_s.arg(table, parts.join(u", "_s))} + seeding;
}

}

QStringList ReadDefinition(Translator &text, const QString &database)
{
    text.Expect(u"CREATE");
    if (text.Accept(u"TABLE"))
        return CreateTable(text, database);
    const QString unique = text.Accept(u"UNIQUE") ? u"UNIQUE "_s : QString();
    text.Expect(u"INDEX");
    const QString index = text.TakeName();
    text.Expect(u"ON");
    const QString table = database + u".."_s + text.TakeName();
    return {u"CREATE %1INDEX [%2.%3] ON [%2] %4"_s.arg(unique, table, index, ColumnList(text))};
}

TableColumn DeclaredColumn(const QString &name, const QString &declaration)
{
    TokenReader text(declaration);
    text.Accept(u"real");
    return {.name = name, .sql = u'[' + name + u']', .type = ReadType(text), .isIdentity = declaration == identity};
}

Table ReadView(const QString &sql, Catalogue &catalogue)
{
    Slots none;
    Translator text(sql, none, catalogue);
    text.Expect(u"CREATE");
    text.Expect(u"VIEW");
    const QString name = text.TakeName();
    text.Expect(u"AS");
    try {
        const Table view = text.DerivedTable();
        text.Accept(u";");
        if (text.Peek().kind != Token::End)
            text.Refuse(text.Peek().text);
        return view;
    } catch (const DatabaseError &error) {
        throw DatabaseError(error.kind, u"In the view %1: %2"_s.arg(name, error.Text()));
    }
}
