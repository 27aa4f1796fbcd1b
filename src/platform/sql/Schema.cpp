#include "Schema.h"

#include "Translator.h"
#include "platform/Literals.h"

namespace {

struct Column {
    QString name;
    SqlType type;
};

QString Type(const Column &column, const QString &table)
{
    if (column.type.name == "varchar") {
        const QString limit = column.type.size > 0
            ? u" CONSTRAINT [%1.%2 is too short for this text] CHECK (length([%2]) <= %3)"_s.arg(table, column.name)
                  .arg(column.type.size)
            : QString();
        return u"varchar COLLATE TSQL"_s + limit;
    }
    if (column.type.name == "datetime") {
        return u"datetime CONSTRAINT [%1.%2 takes a date] "
               "CHECK ([%2] GLOB '[0-9][0-9][0-9][0-9]-[01][0-9]-[0-3][0-9] "
               "[0-2][0-9]:[0-5][0-9]:[0-5][0-9].[0-9][0-9][0-9]')"_s.arg(table, column.name);
    }
    if (column.type.name == "int" || column.type.name == "bit" || column.type.name == "float") {
        return u"%3 CONSTRAINT [%1.%2 takes a number] CHECK (typeof([%2]) <> 'text' OR trim([%2]) = '')"_s.arg(
            table, column.name, QString::fromStdString(column.type.name));
    }
    // As "real" it stays a fraction when it is divided, also where it happens to be whole
    return column.type.name == "money" ? u"money real"_s : QString::fromStdString(column.type.name);
}

// A money column rounds what it gets and reads texts as amounts, or refuses them
QStringList Rounding(const QString &table, const Column &column)
{
    QStringList triggers;
    for (const QString &event : {u"INSERT"_s, u"UPDATE OF [%1]"_s.arg(column.name)}) {
        triggers.append(
            u"CREATE TRIGGER [%1 rounds %2 at %3] AFTER %4 ON [%1] "
            "WHEN typeof(NEW.[%2]) = 'text' OR NEW.[%2] <> round(NEW.[%2], 4) "
            "BEGIN UPDATE [%1] SET [%2] = t_convert('money', 0, [%2], -1) WHERE rowid = NEW.rowid; END"_s.arg(
                table, column.name, event.left(6), event));
    }
    return triggers;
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

QStringList Table(Translator &text, const QString &database)
{
    const QString table = database + u".."_s + text.TakeName();
    QStringList parts;
    QStringList triggers;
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
        const Column column{text.Take().text, text.TakeType()};
        QString part = u'[' + column.name + u"] "_s + Type(column, table);
        if (column.type.name == "money")
            triggers += Rounding(table, column);
        while (!text.Peek().Is(u",") && !text.Peek().Is(u")")) {
            if (text.Accept(u"IDENTITY")) {
                text.Expect(u"(");
                text.Take();
                text.Expect(u",");
                text.Take();
                text.Expect(u")");
                part = u'[' + column.name + u"] INTEGER PRIMARY KEY AUTOINCREMENT"_s;
            } else if (text.Accept(u"PRIMARY")) {
                text.Expect(u"KEY");
                if (!part.contains(u"PRIMARY KEY"))
                    part += u" PRIMARY KEY"_s;
            } else if (text.Accept(u"DEFAULT")) {
                part += u" DEFAULT ("_s + text.Expression() + u')';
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
    return QStringList{u"CREATE TABLE [%1] (%2)"_s.arg(table, parts.join(u", "_s))} + triggers;
}

}

QStringList ReadDefinition(Translator &text, const QString &database)
{
    text.Expect(u"CREATE");
    if (text.Accept(u"TABLE"))
        return Table(text, database);
    if (text.Accept(u"VIEW")) {
        const QString view = database + u".."_s + text.TakeName();
        text.Expect(u"AS");
        return {u"CREATE VIEW [%1] AS %2"_s.arg(view, text.Select())};
    }
    const QString unique = text.Accept(u"UNIQUE") ? u"UNIQUE "_s : QString();
    text.Expect(u"INDEX");
    const QString index = text.TakeName();
    text.Expect(u"ON");
    const QString table = database + u".."_s + text.TakeName();
    return {u"CREATE %1INDEX [%2.%3] ON [%2] %4"_s.arg(unique, table, index, ColumnList(text))};
}
