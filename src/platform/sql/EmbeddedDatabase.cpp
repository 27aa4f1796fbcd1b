#include "EmbeddedDatabase.h"

#include "Functions.h"

#include <QSysInfo>

namespace {

constexpr int longestWait = 10'000;    // ms for another program's save to end

// A column's value as the server's driver would give it
QVariant ReadColumn(sqlite3_stmt *statement, int column, const std::string &type)
{
    switch (sqlite3_column_type(statement, column)) {
    case SQLITE_NULL:
        return {};
    case SQLITE_INTEGER: {
        const qint64 number = sqlite3_column_int64(statement, column);
        if (type == "bit")
            return number != 0;
        return number == int(number) ? QVariant(int(number)) : QVariant(number);
    }
    case SQLITE_FLOAT: {
        const double number = sqlite3_column_double(statement, column);
        return type == "money real" ? QVariant::fromValue(Money::FromDouble(number)) : QVariant(number);
    }
    default: {
        const std::string_view text(reinterpret_cast<const char *>(sqlite3_column_text(statement, column)),
                                    size_t(sqlite3_column_bytes(statement, column)));
        if ((type.empty() || type == "datetime") && IsSqlDate(text))
            return ReadSqlDate(text);
        return QString::fromUtf8(text.data(), qsizetype(text.size()));
    }
    }
}

}

// A prepared statement with its values bound, reset when its user is done. A statement that is already
// running, because its procedure calls itself, is prepared a second time.
class EmbeddedDatabase::Use
{
public:
    Use(EmbeddedDatabase &database, Prepared &sql, const std::vector<SqlValue> &values)
        : m_database(database), m_second(sql.sql)
    {
        Prepared &prepared = sql.statement && sqlite3_stmt_busy(sql.statement) ? m_second : sql;
        if (!prepared.statement)
            Compile(prepared);
        statement = prepared.statement;
        for (const int slot : prepared.slots)
            Bind(statement, slot + 1, values[size_t(slot)]);
    }
    ~Use() { sqlite3_reset(statement); }
    Q_DISABLE_COPY_MOVE(Use)

    bool Step()
    {
        const int code = sqlite3_step(statement);
        if (code != SQLITE_ROW && code != SQLITE_DONE)
            m_database.Fail(code);
        return code == SQLITE_ROW;
    }

    sqlite3_stmt *statement = nullptr;

private:
    void Compile(Prepared &prepared)
    {
        const QByteArray text = prepared.sql.toUtf8();
        const int code = sqlite3_prepare_v3(m_database.m_connection, text.constData(), int(text.size()) + 1,
                                            SQLITE_PREPARE_PERSISTENT, &prepared.statement, nullptr);
        if (code != SQLITE_OK)
            m_database.Fail(code);
        for (int position = 1; position <= sqlite3_bind_parameter_count(prepared.statement); ++position) {
            if (sqlite3_bind_parameter_name(prepared.statement, position))
                prepared.slots.push_back(position - 1);
        }
        for (int column = 0; column < sqlite3_column_count(prepared.statement); ++column) {
            const char *type = sqlite3_column_decltype(prepared.statement, column);
            prepared.columnTypes.emplace_back(type ? type : "");
        }
    }

    EmbeddedDatabase &m_database;
    Prepared m_second;
};

EmbeddedDatabase::EmbeddedDatabase(const QString &file, const QString &hostName)
    : m_hostName(hostName.isEmpty() ? QSysInfo::machineHostName() : hostName)
{
    const int code = sqlite3_open(file.toUtf8().constData(), &m_connection);
    if (code != SQLITE_OK) {
        sqlite3_close(m_connection);
        throw DatabaseError(DatabaseError::Unreachable, u"The hospital's file cannot be opened."_s);
    }
    sqlite3_extended_result_codes(m_connection, 1);
    sqlite3_db_config(m_connection, SQLITE_DBCONFIG_DQS_DML, 0, nullptr);
    sqlite3_busy_timeout(m_connection, longestWait);
    RegisterFunctions(m_connection, *this);
    Command("PRAGMA journal_mode = WAL");
    Command("PRAGMA synchronous = FULL");
    Command("CREATE TABLE IF NOT EXISTS [sys..Routines] (Name text PRIMARY KEY COLLATE TSQL, Body text, Home text)");
    Command("CREATE TABLE IF NOT EXISTS [sys..Clock] (Now text)");
}

EmbeddedDatabase::~EmbeddedDatabase()
{
    m_batches.clear();
    m_routines.clear();
    sqlite3_close(m_connection);
}

void EmbeddedDatabase::Define(const QString &sql, const QString &database)
{
    const QString routine = RoutineName(sql, database);
    if (routine.isEmpty()) {
        const auto program = Compile(sql, database);
        Frame frame = Enter(*program, {}, {});
        RunWhole(frame);
        return;
    }
    const auto program = Compile(sql, database);    // refuses now what it could not run later
    Prepared store(u"INSERT OR REPLACE INTO [sys..Routines] VALUES (?1, ?2, ?3)"_s);
    Use(*this, store, {routine.toStdString(), sql.toStdString(), database.toStdString()}).Step();

    const QString catalogue = database + u".INFORMATION_SCHEMA.PARAMETERS"_s;
    Command(u"CREATE TABLE IF NOT EXISTS [%1] (SPECIFIC_NAME text COLLATE TSQL, PARAMETER_NAME text)"_s.arg(catalogue)
                .toUtf8());
    const std::string name = routine.mid(database.size() + 2).toStdString();
    Prepared forget(u"DELETE FROM [%1] WHERE SPECIFIC_NAME = ?1"_s.arg(catalogue));
    Use(*this, forget, {name}).Step();
    Prepared add(u"INSERT INTO [%1] VALUES (?1, ?2)"_s.arg(catalogue));
    for (const Parameter &parameter : program->parameters)
        Use(*this, add, {name, parameter.name.toStdString()}).Step();
    m_routines.erase(routine.toLower());
}

void EmbeddedDatabase::SetClock(const QDateTime &moment)
{
    Command("DELETE FROM [sys..Clock]");
    Prepared set(u"INSERT INTO [sys..Clock] VALUES (?1)"_s);
    if (moment.isValid())
        Use(*this, set, {ToSqlDate(moment)}).Step();
}

QDateTime EmbeddedDatabase::Clock()
{
    static const QString key = u"the clock"_s;
    auto &program = m_batches[key];
    if (!program) {
        program = std::make_shared<Program>();
        program->block.push_back(
            Node{Node::Query, Prepared(u"SELECT Now FROM [sys..Clock]"_s), {}, {}, {}, {}, {}, {}});
    }
    Use clock(*this, program->block.front().sql, {});
    if (!clock.Step())
        return QDateTime::currentDateTime();
    return ReadSqlDate(TextOf(ReadValue(sqlite3_column_value(clock.statement, 0))));
}

SqlValue EmbeddedDatabase::FindObject(const QString &name)
{
    const std::string object = QString(name).replace(u".dbo."_s, u".."_s, Qt::CaseInsensitive).toStdString();
    Prepared find(u"SELECT rowid FROM sqlite_master WHERE name = ?1 COLLATE TSQL UNION ALL "
                  "SELECT rowid FROM [sys..Routines] WHERE Name = ?1"_s);
    Use use(*this, find, {object});
    return use.Step() ? ReadValue(sqlite3_column_value(use.statement, 0)) : SqlValue();
}

Program &EmbeddedDatabase::Batch(const QString &sql)
{
    auto &program = m_batches[sql];
    if (!program) {
        try {
            program = Compile(sql, {});
        } catch (...) {
            m_batches.erase(sql);
            throw;
        }
    }
    return *program;
}

Program &EmbeddedDatabase::Routine(const QString &name)
{
    QString key = name.toLower();
    key.replace(u".dbo."_s, u".."_s);
    const auto known = m_routines.find(key);
    if (known != m_routines.end())
        return *known->second;

    Prepared find(u"SELECT Body, Home FROM [sys..Routines] WHERE Name = ?1"_s);
    Use use(*this, find, {key.toStdString()});
    if (!use.Step())
        throw DatabaseError(DatabaseError::Statement, u"Could not find stored procedure '%1'."_s.arg(name));
    const auto text = [&use](int column) {
        return QString::fromStdString(TextOf(ReadValue(sqlite3_column_value(use.statement, column))));
    };
    return *(m_routines[key] = Compile(text(0), text(1)));
}

EmbeddedDatabase::Frame EmbeddedDatabase::Enter(Program &program, const QString &name,
                                                const std::vector<SqlValue> &arguments)
{
    Frame frame{program, std::vector<SqlValue>(program.slots.types.size()), {}, false, {}, 0};
    if (arguments.size() > program.parameters.size())
        throw DatabaseError(DatabaseError::Statement,
                            u"Procedure or function %1 has too many arguments specified."_s.arg(name));
    for (size_t i = 0; i < program.parameters.size(); ++i) {
        const Parameter &parameter = program.parameters[i];
        if (i >= arguments.size() && !parameter.fallback)
            throw DatabaseError(DatabaseError::Statement,
                                u"Procedure or function '%1' expects parameter '%2', which was not supplied."_s.arg(
                                    name, parameter.name));
        const SqlType &type = program.slots.types[size_t(parameter.slot)];
        frame.values[size_t(parameter.slot)]
            = ConvertTo(type.name, type.size, i < arguments.size() ? arguments[i] : *parameter.fallback);
    }
    return frame;
}

Result EmbeddedDatabase::Run(const Request &request)
{
    std::vector<SqlValue> values;
    values.reserve(size_t(request.values.size()));
    for (const QVariant &value : request.values)
        values.push_back(ToSqlValue(value));

    if (request.isCall) {
        Frame frame = Enter(Routine(request.text), request.text, values);
        RunWhole(frame);
        return frame.result;
    }
    Program &program = Batch(request.text);
    if (program.slots.placeholders.size() != values.size())
        throw DatabaseError(DatabaseError::Statement,
                            u"This statement takes %1 values."_s.arg(program.slots.placeholders.size()));
    Frame frame = Enter(program, {}, {});
    for (size_t i = 0; i < values.size(); ++i)
        frame.values[size_t(program.slots.placeholders[i])] = std::move(values[i]);
    RunWhole(frame);
    return frame.result;
}

// What writes takes the file's write lock before it reads, or two programs could each wait for the other
void EmbeddedDatabase::RunWhole(Frame &frame)
{
    const bool isOwn = frame.program.writes && !m_isOpen;
    if (isOwn)
        Begin();
    try {
        Run(frame.program.block, frame);
        if (isOwn)
            Commit();
    } catch (...) {
        if (isOwn)
            Rollback();
        throw;
    }
    if (!frame.hasResult)
        frame.result = Result({}, {}, frame.affected);
}

SqlValue EmbeddedDatabase::CallFunction(const QString &name, const std::vector<SqlValue> &arguments)
{
    Frame frame = Enter(Routine(name), name, arguments);
    Run(frame.program.block, frame);
    return frame.returned;
}

bool EmbeddedDatabase::Run(Block &block, Frame &frame)
{
    for (Node &node : block) {
        if (Run(node, frame))
            return true;
    }
    return false;
}

bool EmbeddedDatabase::Run(Node &node, Frame &frame)
{
    switch (node.kind) {
    case Node::Query:
        Read(node, frame);
        return false;
    case Node::Change:
        Use(*this, node.sql, frame.values).Step();
        frame.affected = sqlite3_changes(m_connection);
        return false;
    case Node::Assign:
        Assign(node, frame);
        return false;
    case Node::If:
        return Run(IsTrue(Evaluate(node.sql, frame)) ? node.then : node.otherwise, frame);
    case Node::While:
        while (IsTrue(Evaluate(node.sql, frame))) {
            if (Run(node.then, frame))
                return true;
        }
        return false;
    case Node::Return:
        if (!node.sql.sql.isEmpty())
            frame.returned = Evaluate(node.sql, frame);
        return true;
    case Node::Raise:
        throw DatabaseError(DatabaseError::Statement, QString::fromStdString(TextOf(Evaluate(node.sql, frame))));
    case Node::Execute:
        Execute(node, frame);
        return false;
    case Node::Define:
        for (const QString &statement : node.definition)
            Command(statement.toUtf8());
        return false;
    }
    return false;
}

// The first result is the one that the program reads
void EmbeddedDatabase::Read(Node &node, Frame &frame)
{
    if (frame.hasResult)
        return;
    Use use(*this, node.sql, frame.values);
    const int count = sqlite3_column_count(use.statement);
    QList<QVariantList> rows;
    while (use.Step()) {
        QVariantList row;
        row.reserve(count);
        for (int column = 0; column < count; ++column)
            row.append(ReadColumn(use.statement, column, node.sql.columnTypes[size_t(column)]));
        rows.append(std::move(row));
    }
    QStringList columns;
    for (int column = 0; column < count; ++column)
        columns.append(QString::fromUtf8(sqlite3_column_name(use.statement, column)));
    frame.result = Result(std::move(columns), std::move(rows));
    frame.hasResult = true;
}

// Without a row the variables keep their values, with several the last one counts
void EmbeddedDatabase::Assign(Node &node, Frame &frame)
{
    std::vector<SqlValue> found;
    {
        Use use(*this, node.sql, frame.values);
        while (use.Step()) {
            found.clear();
            for (size_t column = 0; column < node.assigned.size(); ++column)
                found.push_back(ReadValue(sqlite3_column_value(use.statement, int(column))));
        }
    }
    for (size_t i = 0; i < found.size(); ++i) {
        const SqlType &type = frame.program.slots.types[size_t(node.assigned[i])];
        frame.values[size_t(node.assigned[i])] = ConvertTo(type.name, type.size, found[i]);
    }
}

void EmbeddedDatabase::Execute(Node &node, Frame &frame)
{
    Program &program = Routine(node.name);
    std::vector<SqlValue> positional;
    std::vector<std::pair<QString, SqlValue>> named;
    for (auto &[name, sql] : node.arguments) {
        if (name.isEmpty())
            positional.push_back(Evaluate(sql, frame));
        else
            named.emplace_back(name, Evaluate(sql, frame));
    }
    // Named arguments may leave gaps, so they are set over the defaults
    for (size_t i = positional.size(); !named.empty() && i < program.parameters.size(); ++i) {
        const Parameter &parameter = program.parameters[i];
        const auto given = std::find_if(named.begin(), named.end(), [&parameter](const auto &argument) {
            return argument.first.compare(parameter.name, Qt::CaseInsensitive) == 0;
        });
        positional.push_back(given != named.end() ? given->second : parameter.fallback.value_or(SqlValue()));
    }
    Frame inner = Enter(program, node.name, positional);
    Run(program.block, inner);
    if (inner.hasResult && !frame.hasResult) {
        frame.result = inner.result;
        frame.hasResult = true;
    }
}

SqlValue EmbeddedDatabase::Evaluate(Prepared &sql, const Frame &frame)
{
    Use use(*this, sql, frame.values);
    return use.Step() ? ReadValue(sqlite3_column_value(use.statement, 0)) : SqlValue();
}

void EmbeddedDatabase::Begin()
{
    Command("BEGIN IMMEDIATE");
    m_isOpen = true;
}

void EmbeddedDatabase::Commit()
{
    Command("COMMIT");
    m_isOpen = false;
}

void EmbeddedDatabase::Rollback() noexcept
{
    if (!sqlite3_get_autocommit(m_connection))
        sqlite3_exec(m_connection, "ROLLBACK", nullptr, nullptr, nullptr);
    m_isOpen = false;
}

void EmbeddedDatabase::Command(const char *sql)
{
    const int code = sqlite3_exec(m_connection, sql, nullptr, nullptr, nullptr);
    if (code != SQLITE_OK)
        Fail(code);
}

void EmbeddedDatabase::Fail(int code) const
{
    if ((code & 0xFF) == SQLITE_BUSY)
        throw DatabaseError(DatabaseError::TimedOut, u"The hospital's database is busy. Please try again."_s);
    throw DatabaseError(DatabaseError::Statement,
                        QString::fromUtf8(sqlite3_errmsg(m_connection)).remove(u"CHECK constraint failed: "_s));
}
