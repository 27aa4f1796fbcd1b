#include "Translator.h"

#include "platform/Database.h"

int Slots::Add(const QString &name, SqlType type)
{
    types.push_back(std::move(type));
    const int slot = int(types.size()) - 1;
    names.insert(name.toLower(), slot);
    return slot;
}

int Slots::Find(const QString &name) const
{
    const auto found = names.constFind(name.toLower());
    if (found == names.constEnd())
        throw DatabaseError(DatabaseError::Statement, u"The variable %1 was not declared."_s.arg(name));
    return *found;
}

Translator::Translator(QList<Token> tokens, Slots &slots) : m_tokens(std::move(tokens)), m_slots(slots) { }

bool Translator::Accept(QStringView word)
{
    const bool isNext = Peek().Is(word);
    m_at += isNext;
    return isNext;
}

void Translator::Expect(QStringView word)
{
    if (!Accept(word))
        Refuse(Peek().kind == Token::End ? u"the end, where %1 should stand"_s.arg(word) : Peek().text);
}

void Translator::Refuse(const QString &what) const
{
    QString near;
    for (int i = qMax(0, m_at - 6); i < qMin(m_at + 4, int(m_tokens.size())); ++i)
        near += m_tokens[i].text + u' ';
    throw DatabaseError(DatabaseError::Statement,
                        u"The embedded hospital does not know \"%1\" here: ... %2..."_s.arg(what, near));
}

bool Translator::IsReserved() const
{
    static const QSet<QString> words{
        u"SELECT"_s, u"FROM"_s,   u"WHERE"_s,   u"GROUP"_s,  u"ORDER"_s,     u"HAVING"_s, u"UNION"_s,    u"INNER"_s,
        u"LEFT"_s,   u"RIGHT"_s,  u"FULL"_s,    u"CROSS"_s,  u"JOIN"_s,      u"ON"_s,     u"SET"_s,      u"IF"_s,
        u"ELSE"_s,   u"BEGIN"_s,  u"END"_s,     u"RETURN"_s, u"RAISERROR"_s, u"EXEC"_s,   u"EXECUTE"_s,  u"INSERT"_s,
        u"UPDATE"_s, u"DELETE"_s, u"DECLARE"_s, u"WHILE"_s,  u"WITH"_s,      u"AS"_s,     u"AND"_s,      u"OR"_s,
        u"NOT"_s,    u"IN"_s,     u"LIKE"_s,    u"IS"_s,     u"BETWEEN"_s,   u"THEN"_s,   u"WHEN"_s,     u"CASE"_s,
        u"CREATE"_s, u"VALUES"_s, u"ASC"_s,     u"DESC"_s,   u"PRINT"_s,     u"TOP"_s,    u"DISTINCT"_s, u"INTO"_s,
        u"DROP"_s,   u"ALTER"_s,  u"USE"_s,     u"GO"_s,
    };
    return Peek().kind == Token::Word && words.contains(Peek().text.toUpper());
}

QString Translator::TakeName()
{
    if (Peek().kind != Token::Word && Peek().kind != Token::Name)
        Refuse(Peek().text);
    QStringList parts{Take().text};
    while (Accept(u".")) {
        if (Peek().Is(u"."))
            parts.append(QString());
        else
            parts.append(Take().text);
    }
    if (parts.size() == 3 && parts[1].compare(u"dbo", Qt::CaseInsensitive) == 0)
        parts[1].clear();
    return parts.join(u'.');
}

SqlType Translator::TakeType()
{
    static const QHash<QString, std::string> types{
        {u"varchar"_s, "varchar"},   {u"nvarchar"_s, "varchar"},
        {u"char"_s, "varchar"},      {u"nchar"_s, "varchar"},
        {u"text"_s, "varchar"},      {u"int"_s, "int"},
        {u"smallint"_s, "int"},      {u"tinyint"_s, "int"},
        {u"bigint"_s, "int"},        {u"bit"_s, "bit"},
        {u"money"_s, "money"},       {u"decimal"_s, "money"},
        {u"numeric"_s, "money"},     {u"float"_s, "float"},
        {u"datetime"_s, "datetime"}, {u"varbinary"_s, "varbinary"},
    };
    const QString name = Take().text;
    const auto type = types.constFind(name.toLower());
    if (type == types.constEnd())
        Refuse(name);
    int size = 0;
    if (Accept(u"(")) {
        size = Take().text.toInt();    // "max" gives 0, any number
        if (Accept(u","))
            Take();
        Expect(u")");
    }
    return {*type, *type == "varchar" ? size : 0};
}

QString Translator::List(const std::function<QString()> &item)
{
    QString sql = item();
    while (Accept(u","))
        sql += u", "_s + item();
    return sql;
}

QString Translator::Select()
{
    QString sql = SelectOne(false);
    bool isUnion = false;
    while (Accept(u"UNION")) {
        if (!isUnion && sql.contains(u" LIMIT "))
            sql = u"SELECT * FROM ("_s + sql + u')';
        isUnion = true;
        sql += Accept(u"ALL") ? u" UNION ALL "_s : u" UNION "_s;
        sql += SelectOne(true);
    }
    return sql;
}

QString Translator::SelectOne(bool inUnion)
{
    Expect(u"SELECT");
    QString sql = u"SELECT "_s;
    if (Accept(u"DISTINCT"))
        sql += u"DISTINCT "_s;
    QString limit;
    if (Accept(u"TOP")) {
        const bool inBrackets = Accept(u"(");
        limit = u" LIMIT "_s + Primary().sql;
        if (inBrackets)
            Expect(u")");
    }
    sql += SelectList();
    if (Accept(u"INTO"))
        Refuse(u"SELECT INTO"_s);
    if (Accept(u"FROM"))
        sql += u" FROM "_s + Sources();
    if (Accept(u"WHERE"))
        sql += u" WHERE "_s + Expression();
    if (Accept(u"GROUP")) {
        Expect(u"BY");
        sql += u" GROUP BY "_s + List([this] { return Collated(Sum()); });
    }
    if (Accept(u"HAVING"))
        sql += u" HAVING "_s + Expression();
    if (Accept(u"ORDER")) {
        Expect(u"BY");
        sql += u" ORDER BY "_s + List([this] {
                   const QString key = Collated(Sum());
                   return key + (Accept(u"DESC") ? u" DESC"_s : (Accept(u"ASC"), QString()));
               });
    }
    sql += limit;
    return inUnion && !limit.isEmpty() ? u"SELECT * FROM ("_s + sql + u')' : sql;
}

QString Translator::SelectList()
{
    const bool assigns = Peek().kind == Token::Variable && Peek(1).Is(u"=");
    return List([this, assigns] {
        if (assigns) {
            assigned.push_back(m_slots.Find(Take().text));
            Expect(u"=");
            return Sum().sql;
        }
        // "Title = expression" would name a column; as a comparison it would silently mean something else
        const QString value = Collated(Sum());
        if (Peek().Is(u"="))
            Refuse(u"="_s);
        return value + Alias();
    });
}

QString Translator::Alias()
{
    const bool isSaid = Accept(u"AS");
    const bool isName
        = Peek().kind == Token::Name || Peek().kind == Token::Text || (Peek().kind == Token::Word && !IsReserved());
    if (isName)
        return u" AS ["_s + Take().text + u']';
    if (isSaid)
        Refuse(Peek().text);
    return {};
}

QString Translator::Sources()
{
    QString sql = List([this] { return Source(); });
    while (true) {
        QString join;
        if (Accept(u"INNER"))
            join = u" INNER"_s;
        else if (Accept(u"LEFT"))
            join = u" LEFT"_s;
        else if (Accept(u"CROSS"))
            join = u" CROSS"_s;
        Accept(u"OUTER");
        if (join.isEmpty() && !Peek().Is(u"JOIN"))
            return sql;
        Expect(u"JOIN");
        sql += join + u" JOIN "_s + Source();
        if (Accept(u"ON"))
            sql += u" ON "_s + Expression();
        if (Accept(u","))
            sql += u", "_s + Source();
    }
}

QString Translator::Source()
{
    QString sql;
    if (Accept(u"(")) {
        sql = u'(' + Select() + u')';
        Expect(u")");
    } else {
        sql = u'[' + TakeName() + u']';
    }
    sql += Alias();
    if (Peek().Is(u"WITH") && Peek(1).Is(u"(")) {    // lock hints: a writer here holds the whole file
        while (!Accept(u")"))
            Take();
    }
    return sql;
}

QString Translator::Insert()
{
    Expect(u"INSERT");
    Accept(u"INTO");
    QString sql = u"INSERT INTO ["_s + TakeName() + u']';
    if (Accept(u"(")) {
        sql += u" ("_s + List([this] { return u'[' + Take().text + u']'; }) + u')';
        Expect(u")");
    }
    if (Peek().Is(u"SELECT"))
        return sql + u' ' + Select();
    Expect(u"VALUES");
    return sql + u" VALUES "_s + List([this] {
               Expect(u"(");
               const QString values = List([this] { return Sum().sql; });
               Expect(u")");
               return u'(' + values + u')';
           });
}

QString Translator::Update()
{
    Expect(u"UPDATE");
    QString sql = u"UPDATE ["_s + TakeName() + u"] SET "_s;
    Expect(u"SET");
    sql += List([this] {
        const QString column = u'[' + Take().text + u']';
        Expect(u"=");
        return column + u" = "_s + Sum().sql;
    });
    if (Accept(u"WHERE"))
        sql += u" WHERE "_s + Expression();
    if (Peek().Is(u"FROM"))
        Refuse(u"UPDATE ... FROM"_s);
    return sql;
}

QString Translator::Delete()
{
    Expect(u"DELETE");
    Accept(u"FROM");
    QString sql = u"DELETE FROM ["_s + TakeName() + u']';
    if (Accept(u"WHERE"))
        sql += u" WHERE "_s + Expression();
    return sql;
}
