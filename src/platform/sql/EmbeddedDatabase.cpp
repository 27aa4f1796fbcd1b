#include "EmbeddedDatabase.h"

#include "Conversion.h"
#include "Functions.h"
#include "Schema.h"
#include "SqlDate.h"

#include <QSysInfo>

namespace {

constexpr int longestWait = 10'000;    // ms for another program's save to end

sqlite3 *Open(const QString &file)
{
    sqlite3 *connection = nullptr;
    if (sqlite3_open(file.toUtf8().constData(), &connection) != SQLITE_OK) {
        sqlite3_close(connection);
        throw DatabaseError(DatabaseError::Unreachable, u"The hospital's file cannot be opened."_s);
    }
    return connection;
}

const TypedValue &Fallback(const Parameter &parameter, const QString &routine)
{
    if (!parameter.fallback)
        throw DatabaseError(DatabaseError::Statement,
                            u"Procedure or function '%1' expects parameter '%2', which was not supplied."_s.arg(
                                routine, parameter.name));
    return *parameter.fallback;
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
    }

    EmbeddedDatabase &m_database;
    Prepared m_second;
};

EmbeddedDatabase::EmbeddedDatabase(const QString &file, const QString &hostName)
    : m_connection(Open(file)), m_catalogue(m_connection),
      m_clock(std::make_unique<Prepared>(u"SELECT Now, StartedAt FROM [sys..Clock]"_s)),
      m_edition(std::make_unique<Prepared>(u"PRAGMA user_version"_s)),
      m_hostName(hostName.isEmpty() ? QSysInfo::machineHostName() : hostName)
{
    sqlite3_extended_result_codes(m_connection, 1);
    sqlite3_db_config(m_connection, SQLITE_DBCONFIG_DQS_DML, 0, nullptr);
    sqlite3_busy_timeout(m_connection, longestWait);
    RegisterFunctions(m_connection, *this);
    Command("PRAGMA journal_mode = WAL");
    Command("PRAGMA synchronous = FULL");
    Command("CREATE TABLE IF NOT EXISTS [sys..Routines] (Name text PRIMARY KEY COLLATE TSQL, Body text, Home text)");
    Command("CREATE TABLE IF NOT EXISTS [sys..Clock] (Now text, StartedAt text)");
}

EmbeddedDatabase::~EmbeddedDatabase()
{
    m_batches.clear();
    m_routines.clear();
    m_clock.reset();
    m_edition.reset();
    sqlite3_close(m_connection);
}

void EmbeddedDatabase::Define(const QString &sql, const QString &database)
{
    ForgetOutdatedTranslations();
    StoreDefinition(sql, database);
    Command(u"PRAGMA user_version = %1"_s.arg(ReadEdition() + 1).toUtf8());
}

// The file counts its definitions, so that every program that has it open learns of a new one
int EmbeddedDatabase::ReadEdition()
{
    Use edition(*this, *m_edition, {});
    edition.Step();
    return sqlite3_column_int(edition.statement, 0);
}

void EmbeddedDatabase::ForgetOutdatedTranslations()
{
    const int edition = ReadEdition();
    if (std::exchange(m_translatedEdition, edition) == edition)
        return;
    m_batches.clear();
    m_routines.clear();
    m_catalogue.Forget();
}

void EmbeddedDatabase::StoreDefinition(const QString &sql, const QString &database)
{
    const Heading heading = ReadHeading(sql);
    if (heading.name.isEmpty()) {
        Frame frame{Compile(sql, database, m_catalogue)};
        RunWhole(frame);
        return;
    }
    // Each is translated now only to refuse what could not run later
    if (heading.isView)
        ReadView(sql, m_catalogue);
    else
        ListParameters(heading.name, *Compile(sql, database, m_catalogue), database);
    Prepared store(u"INSERT OR REPLACE INTO [sys..Routines] VALUES (?1, ?2, ?3)"_s);
    Use(*this, store, {(database + u".."_s + heading.name).toStdString(), sql.toStdString(), database.toStdString()})
        .Step();
}

void EmbeddedDatabase::ListParameters(const QString &routine, const Program &program, const QString &database)
{
    const QString catalogue = database + u".INFORMATION_SCHEMA.PARAMETERS"_s;
    Command(u"CREATE TABLE IF NOT EXISTS [%1] (SPECIFIC_NAME text COLLATE TSQL, PARAMETER_NAME text)"_s.arg(catalogue)
                .toUtf8());
    const std::string name = routine.toStdString();
    Prepared forget(u"DELETE FROM [%1] WHERE SPECIFIC_NAME = ?1"_s.arg(catalogue));
    Use(*this, forget, {name}).Step();
    Prepared add(u"INSERT INTO [%1] VALUES (?1, ?2)"_s.arg(catalogue));
    for (const Parameter &parameter : program.parameters)
        Use(*this, add, {name, parameter.name.toStdString()}).Step();
}

void EmbeddedDatabase::SetClock(const QDateTime &moment)
{
    Command("DELETE FROM [sys..Clock]");
    Prepared set(u"INSERT INTO [sys..Clock] VALUES (?1, NULL)"_s);
    Use(*this, set, {ToSqlDate(moment)}).Step();
}

void EmbeddedDatabase::StartClock(const QDateTime &moment)
{
    SetClock(moment);
    Prepared start(u"UPDATE [sys..Clock] SET StartedAt = ?1"_s);
    Use(*this, start, {ToSqlDate(QDateTime::currentDateTime())}).Step();
}

QDateTime EmbeddedDatabase::Clock()
{
    Use clock(*this, *m_clock, {});
    if (!clock.Step())
        return QDateTime::currentDateTime();
    const auto text = [&](int column) { return TextOf(ReadValue(sqlite3_column_value(clock.statement, column))); };
    const QDateTime setTo = ReadSqlDate(text(0));
    if (sqlite3_column_type(clock.statement, 1) == SQLITE_NULL)
        return setTo;
    return setTo.addMSecs(ReadSqlDate(text(1), Qt::LocalTime).msecsTo(QDateTime::currentDateTime()));
}

SqlValue EmbeddedDatabase::FindObject(const QString &name)
{
    const std::string object = QString(name).replace(u".dbo."_s, u".."_s, Qt::CaseInsensitive).toStdString();
    Prepared find(u"SELECT rowid FROM sqlite_master WHERE name = ?1 COLLATE TSQL UNION ALL "
                  "SELECT rowid FROM [sys..Routines] WHERE Name = ?1"_s);
    Use use(*this, find, {object});
    return use.Step() ? ReadValue(sqlite3_column_value(use.statement, 0)) : SqlValue();
}

// A text has one translation for each list of types that its values come in
std::shared_ptr<Program> EmbeddedDatabase::Batch(const QString &sql, const std::vector<TypedValue> &values)
{
    std::vector<SqlType> types;
    QString key;
    for (const TypedValue &value : values) {
        types.push_back(value.type);
        key += QChar(value.type.kind + 1) + QString::number(value.type.size);
    }
    key += u':' + sql;
    if (const auto known = m_batches.find(key); known != m_batches.end())
        return known->second;
    const auto program = Compile(sql, {}, m_catalogue, types);
    return program->namesMissingObject ? program : m_batches[key] = program;
}

std::shared_ptr<Program> EmbeddedDatabase::Routine(const QString &name)
{
    const QString key = name.toLower().replace(u".dbo."_s, u".."_s);
    if (const auto known = m_routines.find(key); known != m_routines.end())
        return known->second;
    const auto definition = m_catalogue.FindDefinition(key);
    if (!definition)
        throw DatabaseError(DatabaseError::Statement, u"Could not find stored procedure '%1'."_s.arg(name));
    const auto program = Compile(definition->sql, definition->database, m_catalogue);
    return program->namesMissingObject ? program : m_routines[key] = program;
}

EmbeddedDatabase::Frame EmbeddedDatabase::Enter(const std::shared_ptr<Program> &program, const QString &name,
                                                const std::vector<TypedValue> &arguments)
{
    Frame frame{program};
    if (arguments.size() > program->parameters.size())
        throw DatabaseError(DatabaseError::Statement,
                            u"Procedure or function %1 has too many arguments specified."_s.arg(name));
    for (size_t i = 0; i < program->parameters.size(); ++i) {
        const Parameter &parameter = program->parameters[i];
        const TypedValue &given = i < arguments.size() ? arguments[i] : Fallback(parameter, name);
        frame.Set(parameter.slot, given.value, given.type);
    }
    return frame;
}

void EmbeddedDatabase::Frame::Set(int slot, const SqlValue &value, const SqlType &type)
{
    values[size_t(slot)] = ConvertSilently(value, type, program->slots.types[size_t(slot)]);
}

Result EmbeddedDatabase::Run(const Request &request)
{
    ForgetOutdatedTranslations();
    std::vector<TypedValue> values;
    values.reserve(size_t(request.values.size()));
    for (const QVariant &value : request.values)
        values.push_back(FromVariant(value));

    Frame frame
        = request.isCall ? Enter(Routine(request.text), request.text, values) : Frame{Batch(request.text, values)};
    for (size_t i = 0; !request.isCall && i < values.size(); ++i)
        frame.values[Slots::FirstPlaceholder + i] = std::move(values[i].value);
    RunWhole(frame);
    return frame.result;
}

// A program that writes has a transaction of its own, unless the caller has begun one. It takes the file's write lock
// before it reads anything, or two programs could each wait for the other.
void EmbeddedDatabase::RunWhole(Frame &frame)
{
    frame.values[Slots::RowCount] = qint64(0);
    const bool isOpen = !sqlite3_get_autocommit(m_connection);
    const bool isOwn = frame.program->writes && !isOpen;
    if (isOwn)
        Begin();
    try {
        Run(frame.program->block, frame);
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

SqlValue EmbeddedDatabase::CallFunction(const QString &name, const std::vector<TypedValue> &arguments)
{
    Frame frame = Enter(Routine(name), name, arguments);
    Run(frame.program->block, frame);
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
    case Node::Insert:
        Change(node, frame);
        return false;
    case Node::Assign:
        Assign(node, frame);
        return false;
    case Node::If:
        return Run(Holds(node.sql, frame) ? node.then : node.otherwise, frame);
    case Node::While:
        while (Holds(node.sql, frame)) {
            if (Run(node.then, frame))
                return true;
        }
        return false;
    case Node::Return:
        if (!node.sql.sql.isEmpty())
            frame.returned = ConvertSilently(Evaluate(node.sql, frame), node.columns[0].type, frame.program->returns);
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
    Use use(*this, node.sql, frame.values);
    QList<QVariantList> rows;
    while (use.Step()) {
        QVariantList row;
        row.reserve(qsizetype(node.columns.size()));
        for (const TableColumn &column : node.columns)
            row.append(ReadColumn(use.statement, int(row.size()), column.type));
        rows.append(std::move(row));
    }
    frame.values[Slots::RowCount] = qint64(rows.size());
    if (frame.hasResult)
        return;
    QStringList names;
    for (const TableColumn &column : node.columns)
        names.append(column.name);
    frame.result = Result(std::move(names), std::move(rows));
    frame.hasResult = true;
}

void EmbeddedDatabase::Change(Node &node, Frame &frame)
{
    Use(*this, node.sql, frame.values).Step();
    frame.affected = sqlite3_changes(m_connection);
    frame.values[Slots::RowCount] = frame.affected;
    if (node.kind == Node::Insert && frame.affected > 0)
        frame.values[Slots::LastIdentity]
            = node.makesIdentity ? SqlValue(qint64(sqlite3_last_insert_rowid(m_connection))) : SqlValue();
}

// Without a row the variables keep their values, with several the last one counts. SQLite reads its values once,
// at the start, so a query that accumulates is started again for each row.
void EmbeddedDatabase::Assign(Node &node, Frame &frame)
{
    qint64 rows = 0;
    for (bool goesOn = true; goesOn;) {
        Use use(*this, node.sql, frame.values);
        for (qint64 row = 0; (goesOn = use.Step()); ++row) {
            if (row < rows)
                continue;
            for (size_t i = 0; i < node.assigned.size(); ++i)
                frame.Set(node.assigned[i], ReadValue(sqlite3_column_value(use.statement, int(i))),
                          node.columns[i].type);
            ++rows;
            if (node.accumulates)
                break;
        }
    }
    frame.values[Slots::RowCount] = rows;
}

void EmbeddedDatabase::Execute(Node &node, Frame &frame)
{
    const auto program = Routine(node.name);
    const std::vector<Parameter> &parameters = program->parameters;
    std::vector<std::optional<TypedValue>> given(qMax(parameters.size(), node.arguments.size()));
    for (size_t i = 0; i < node.arguments.size(); ++i) {
        Argument &argument = node.arguments[i];
        const auto named = std::ranges::find_if(parameters, [&argument](const Parameter &parameter) {
            return argument.name.compare(parameter.name, Qt::CaseInsensitive) == 0;
        });
        const size_t position = argument.name.isEmpty() ? i : size_t(named - parameters.begin());
        if (!argument.name.isEmpty() && (named == parameters.end() || given[position]))
            throw DatabaseError(DatabaseError::Statement,
                                u"%1 is not a parameter of %2, or is given twice."_s.arg(argument.name, node.name));
        given[position] = {Evaluate(argument.value, frame), argument.type};
    }
    std::vector<TypedValue> arguments;
    for (size_t i = 0; i < given.size(); ++i)
        arguments.push_back(given[i] ? *given[i] : Fallback(parameters[i], node.name));

    Frame inner = Enter(program, node.name, arguments);
    Run(program->block, inner);
    frame.values[Slots::RowCount] = inner.values[Slots::RowCount];
    if (inner.hasResult && !frame.hasResult) {
        frame.result = inner.result;
        frame.hasResult = true;
    }
}

bool EmbeddedDatabase::Holds(Prepared &condition, Frame &frame)
{
    const bool holds = IsTrue(Evaluate(condition, frame));
    frame.values[Slots::RowCount] = qint64(0);
    return holds;
}

SqlValue EmbeddedDatabase::Evaluate(Prepared &sql, const Frame &frame)
{
    Use use(*this, sql, frame.values);
    return use.Step() ? ReadValue(sqlite3_column_value(use.statement, 0)) : SqlValue();
}

void EmbeddedDatabase::Begin()
{
    Command("BEGIN IMMEDIATE");
}

void EmbeddedDatabase::Commit()
{
    Command("COMMIT");
}

void EmbeddedDatabase::Rollback() noexcept
{
    if (!sqlite3_get_autocommit(m_connection))
        sqlite3_exec(m_connection, "ROLLBACK", nullptr, nullptr, nullptr);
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
