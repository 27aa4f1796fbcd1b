#include "Translator.h"

#include "platform/text/Literals.h"

#include <QRegularExpression>

// The part of the translator that reads SELECT.

namespace {

QString ColumnAlias(size_t position)
{
    return u"[c%1]"_s.arg(position);
}

// "?1" is not found in "?12"
bool Mentions(const QString &sql, const QString &variable)
{
    return sql.contains(variable) && sql.contains(QRegularExpression(QRegularExpression::escape(variable) + u"\\b"_s));
}

bool IsSame(const QString &a, const QString &b)
{
    return a.compare(b, Qt::CaseInsensitive) == 0;
}

}

QString Translator::Branch::Sql() const
{
    QStringList columns;
    for (const Item &item : items)
        columns.append(Collated(item.term) + u" AS "_s + ColumnAlias(size_t(columns.size())));
    return (isDistinct ? u"SELECT DISTINCT "_s : u"SELECT "_s) + columns.join(u", "_s) + clauses + having;
}

Selection Translator::Select()
{
    return Select(Place::Statement);
}

Selection Translator::Select(Place place)
{
    Selection selection;
    m_scopes.emplace_back();
    std::vector<Branch> branches{ReadBranch(selection)};
    while (Accept(u"UNION")) {
        RequireGrouped(branches.back(), {});
        m_scopes.back() = {};
        const QString joint = Accept(u"ALL") ? u" UNION ALL "_s : u" UNION "_s;
        branches.push_back(ReadBranch(selection));
        branches.back().joint = joint;
        if (branches.back().items.size() != branches.front().items.size() && m_missing.isEmpty())
            Reject(u"a UNION of unequal numbers of columns"_s);
        branches.back().items.resize(branches.front().items.size());
    }
    const Branch &first = branches.front();
    const bool isUnion = branches.size() > 1;

    QString order;
    if (Accept(u"ORDER")) {
        Expect(u"BY");
        if (place == Place::Inner && branches.back().top.isEmpty())
            Reject(u"ORDER BY without TOP in a view or subquery"_s);
        order = u" ORDER BY "_s + List([&] {
                    const QString key = OrderKey(first, isUnion);
                    return key + (Accept(u"DESC") ? u" DESC"_s : (Accept(u"ASC"), QString()));
                });
    }
    RequireGrouped(branches.back(), order);
    const bool isOneTotal = !first.hasGroups && !m_scopes.back().grouped.isEmpty();
    selection.hasOneRowAtMost = !isUnion && (isOneTotal || first.top == u" LIMIT 1");
    m_scopes.pop_back();
    if (!selection.assigned.empty()
        && (place == Place::Inner || isUnion || selection.assigned.size() != first.items.size()))
        Reject(u"a SELECT that both sets variables and gives rows"_s);

    for (size_t i = 0; i < first.items.size(); ++i) {
        SqlType type;
        for (const Branch &branch : branches)
            type = Common(type, branch.items[i].term.type);
        for (Branch &branch : branches)
            branch.items[i].term = Widened(branch.items[i].term, type);
        selection.columns.push_back({first.items[i].name, ColumnAlias(i), type});
    }
    for (const Branch &branch : branches) {
        const bool hasOwnTop = isUnion && !branch.top.isEmpty();
        selection.sql
            += branch.joint + (hasOwnTop ? u"SELECT * FROM ("_s + branch.Sql() + branch.top + u')' : branch.Sql());
    }
    selection.sql += isUnion ? order : order + first.top;
    return selection;
}

Selection Translator::Subquery()
{
    Selection selection = Select(Place::Inner);
    if (selection.columns.size() != 1 && m_missing.isEmpty())
        Reject(u"a subquery of several columns in the place of one"_s);
    selection.columns.resize(1);
    return selection;
}

Table Translator::DerivedTable()
{
    const Selection selection = Select(Place::Inner);
    Table table{u'(' + selection.sql + u')', {}, m_missing};
    for (const TableColumn &column : selection.columns) {
        if (column.name.isEmpty() || table.Find(column.name))
            Reject(u"a view or derived table with a column that has no name of its own"_s);
        table.columns.push_back(column);
    }
    return table;
}

Translator::Branch Translator::ReadBranch(Selection &selection)
{
    Branch branch;
    Expect(u"SELECT");
    branch.isDistinct = Accept(u"DISTINCT");
    if (Accept(u"TOP")) {
        if (Peek().kind != Token::Number && !Peek().Is(u"("))
            Reject(u"TOP with a variable outside brackets"_s);
        branch.top = u" LIMIT "_s + Primary().sql;
    }

    // The columns can only be understood after the tables, which stand behind them
    const int columns = Position();
    const bool hasFrom = SkipToFrom();
    if (hasFrom)
        branch.clauses = u" FROM "_s + Sources();
    const int behindSources = Position();
    MoveTo(columns);
    do {
        ReadItem(branch, selection);
    } while (Accept(u","));
    if (Accept(u"INTO"))
        Refuse(u"SELECT INTO"_s);
    if (hasFrom) {
        Expect(u"FROM");
        MoveTo(behindSources);
    }

    branch.clauses += Where();
    if (Accept(u"GROUP")) {
        Expect(u"BY");
        branch.hasGroups = true;
        branch.clauses += u" GROUP BY "_s + List([this] {
                              const Term key = Value();
                              if (m_missing.isEmpty() && (!NamesOwnColumn(key.sql) || key.sql.contains(u"(SELECT ")))
                                  Reject(u"GROUP BY a constant or a subquery"_s);
                              m_scopes.back().grouped.append(key.sql);
                              return Collated(key);
                          });
    }
    if (Accept(u"HAVING"))
        branch.having = u" HAVING "_s + Condition().sql;
    return branch;
}

bool Translator::SkipToFrom()
{
    for (int depth = 0; Peek().kind != Token::End; Take()) {
        if (depth == 0 && (EndsStatement() || Peek().Is(u")") || Peek().Is(u"FROM")))
            break;
        depth += Peek().Is(u"(") || Peek().Is(u"CASE");
        depth -= Peek().Is(u")") || Peek().Is(u"END");
    }
    return Accept(u"FROM");
}

void Translator::ReadItem(Branch &branch, Selection &selection)
{
    if (Peek().Is(u"*") || (Peek(1).Is(u".") && Peek(2).Is(u"*")))
        return ReadStar(branch);
    if (Peek().kind == Token::Variable && Peek(1).Is(u"=")) {
        const int slot = m_slots.Find(Take().text);
        Take();
        const Term value = Value();
        const auto isRead = [&](int variable) { return Mentions(value.sql, m_slots.At(variable).sql); };
        if (std::ranges::any_of(selection.assigned, isRead))
            Refuse(u"a variable that is read after the same SELECT has set it"_s);
        selection.assigned.push_back(slot);
        branch.items.push_back({{}, value});
        for (const Item &item : branch.items)
            selection.accumulates |= Mentions(item.term.sql, m_slots.At(slot).sql);
        return;
    }
    if (Peek(1).Is(u"="))    // "Title = expression" would name a column
        Refuse(u"="_s);
    const int start = Position();
    const Term term = Value();
    const QString ownName = ColumnNameSince(start);
    const QString alias = Alias();
    branch.items.push_back({alias.isEmpty() ? ownName : alias, term});
}

void Translator::ReadStar(Branch &branch)
{
    QString wanted;
    if (!Accept(u"*")) {
        wanted = Take().text;
        Expect(u".");
        Expect(u"*");
    }
    const size_t before = branch.items.size();
    for (const Source &source : m_scopes.back().sources) {
        if (!wanted.isEmpty() && !IsSame(wanted, source.name))
            continue;
        for (const TableColumn &column : source.table.columns)
            branch.items.push_back({column.name, {source.alias + u'.' + column.sql, column.type, true}});
    }
    if (branch.items.size() == before && m_missing.isEmpty())
        Reject(u"* without its table"_s);
}

// A key is a column of the result, by position or name, or else an expression over the tables
QString Translator::OrderKey(const Branch &branch, bool isUnion)
{
    const auto endsKey = [this](int ahead) {
        return Peek(ahead).kind != Token::Symbol || Peek(ahead).Is(u",") || Peek(ahead).Is(u")")
            || Peek(ahead).Is(u";");
    };
    const auto positionOf = [&branch](const auto &isWanted) {
        const auto found = std::find_if(branch.items.begin(), branch.items.end(), isWanted);
        return found == branch.items.end() ? QString() : QString::number(found - branch.items.begin() + 1);
    };
    if (Peek().kind == Token::Number && endsKey(1))
        return Take().text;
    if (isUnion && Peek(1).Is(u"."))
        MoveTo(Position() + 2);
    if (IsName() && endsKey(1)) {
        const QString position = positionOf([this](const Item &item) { return IsSame(item.name, Peek().text); });
        if (!position.isEmpty()) {
            Take();
            return position;
        }
    }
    const Term key = Value();
    const QString position = positionOf([&key](const Item &item) { return item.term.sql == key.sql; });
    if (position.isEmpty() && (isUnion || branch.isDistinct) && m_missing.isEmpty())
        Reject(u"ORDER BY something that DISTINCT or UNION does not select"_s);
    return position.isEmpty() ? Collated(key) : position;
}

bool Translator::NamesOwnColumn(const QString &sql) const
{
    return std::ranges::any_of(m_scopes.back().sources,
                               [&sql](const Source &source) { return sql.contains(source.alias + u'.'); });
}

// The same expression is always written the same way, so no column may be left when the grouped ones are struck out
void Translator::RequireGrouped(const Branch &branch, const QString &order) const
{
    QStringList grouped = m_scopes.back().grouped;
    if (grouped.isEmpty() || !m_missing.isEmpty())
        return;
    QString rest = branch.having + order;
    for (const Item &item : branch.items)
        rest += u' ' + item.term.sql;
    std::ranges::sort(grouped, std::greater(), &QString::size);
    for (const QString &sql : grouped)
        rest.remove(sql);
    if (NamesOwnColumn(rest))
        Reject(u"a column that is neither in GROUP BY nor in an aggregate"_s);
}

QString Translator::Alias()
{
    const bool isSaid = Accept(u"AS");
    if (IsName() || Peek().kind == Token::Text)
        return Take().text;
    if (isSaid)
        Reject(u"the reserved word %1 as a name"_s.arg(Peek().text));
    return {};
}

QString Translator::Where()
{
    return Accept(u"WHERE") ? u" WHERE "_s + Condition().sql : QString();
}

QString Translator::Sources()
{
    QString sql = ReadSource();
    while (true) {
        if (Accept(u",")) {
            sql += u", "_s + ReadSource();
        } else if (Accept(u"CROSS")) {
            Expect(u"JOIN");
            sql += u" CROSS JOIN "_s + ReadSource();
        } else if (const bool isLeft = Accept(u"LEFT"); isLeft || Accept(u"INNER") || Peek().Is(u"JOIN")) {
            if (isLeft)
                Accept(u"OUTER");
            Expect(u"JOIN");
            sql += (isLeft ? u" LEFT JOIN "_s : u" JOIN "_s) + ReadSource();
            Expect(u"ON");
            sql += u" ON "_s + Condition().sql;
        } else {
            return sql;
        }
    }
}

QString Translator::ReadSource()
{
    if (Accept(u"(")) {
        Scope neighbours = std::exchange(m_scopes.back(), {});    // which a derived table does not see
        const Table table = DerivedTable();
        m_scopes.back() = std::move(neighbours);
        Expect(u")");
        const QString alias = Alias();
        if (alias.isEmpty())
            Reject(u"a derived table without an alias"_s);
        return AddSource(alias, table);
    }
    const QString name = TakeName();
    const QString alias = Alias();
    SkipHints();
    return AddSource(alias.isEmpty() ? name : alias, FindTable(name));
}

QString Translator::AddSource(const QString &name, const Table &table)
{
    m_scopes.back().sources.push_back({name.section(u'.', -1), m_catalogue.NewAlias(), table});
    return table.sql + u" AS "_s + m_scopes.back().sources.back().alias;
}

Table Translator::FindTable(const QString &name)
{
    Table table = m_catalogue.FindTable(name);
    if (m_missing.isEmpty())
        m_missing = table.missing;
    return table;
}

std::vector<Term> Translator::TermsOf(const Selection &selection)
{
    std::vector<Term> terms;
    for (const TableColumn &column : selection.columns)
        terms.push_back({column.sql, column.type, true});
    return terms;
}

// The selection with its columns replaced by terms that are made of them
QString Translator::Selecting(const std::vector<Term> &terms, const Selection &from)
{
    if (std::ranges::all_of(terms, &Term::isColumn))
        return from.sql;
    QStringList columns;
    for (const Term &term : terms)
        columns.append(term.sql);
    return u"SELECT "_s + columns.join(u", "_s) + u" FROM ("_s + from.sql + u')';
}
