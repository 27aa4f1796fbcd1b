#include "ServerDatabase.h"

#include <QRegularExpression>

#include <sql.h>
#include <sqlext.h>

#include <algorithm>
#include <vector>

namespace {

constexpr int loginFailed = 18456;    // the server's number for this error
constexpr int deadlocked = 1205;      // and for this one
constexpr int loginSeconds = 5;
constexpr int briefSeconds = 5;    // for beginning and rolling back, which wait for nobody
constexpr SQLULEN longestVarchar = 8000;
constexpr SQLULEN longestNvarchar = 4000;
const QString lostText = u"The connection to the database server was lost."_s;

SQLWCHAR *Wide(const QString &text)
{
    return reinterpret_cast<SQLWCHAR *>(const_cast<char16_t *>(reinterpret_cast<const char16_t *>(text.utf16())));
}

// One thing that the driver or the server has said
struct Diagnostic {
    QString state;
    int number;
    QString text;

    bool IsError() const { return !state.startsWith(u"00") && !state.startsWith(u"01"); }
};

QList<Diagnostic> ReadDiagnostics(SQLSMALLINT type, SQLHANDLE handle)
{
    // Each text begins with who has passed it on: "[FreeTDS][SQL Server]". Only the known names are cut off, since a
    // hospital's own text may begin with brackets too.
    static const QRegularExpression senders(
        uR"(^(\[(unixODBC|Driver Manager|FreeTDS|Microsoft|[^\]]*SQL Server[^\]]*)\])+)"_s);
    QList<Diagnostic> diagnostics;
    while (true) {
        char16_t state[6] = {};
        char16_t text[2048] = {};
        SQLINTEGER number = 0;
        SQLSMALLINT size = 0;
        if (!SQL_SUCCEEDED(SQLGetDiagRecW(type, handle, SQLSMALLINT(diagnostics.size() + 1),
                                          reinterpret_cast<SQLWCHAR *>(state), &number,
                                          reinterpret_cast<SQLWCHAR *>(text), 2048, &size)))
            return diagnostics;
        diagnostics.append({QString::fromUtf16(state), number, QString::fromUtf16(text).remove(senders).trimmed()});
    }
}

[[noreturn]] void Fail(const QList<Diagnostic> &diagnostics)
{
    if (std::ranges::count(diagnostics, u"HYT00"_s, &Diagnostic::state) > 0)
        throw DatabaseError(DatabaseError::TimedOut, u"The database server did not answer in time."_s);
    if (std::ranges::count(diagnostics, deadlocked, &Diagnostic::number) > 0)
        throw DatabaseError(DatabaseError::Deadlocked, u"Another station was using the same records at this moment."_s);
    const auto error = std::ranges::find_if(diagnostics, &Diagnostic::IsError);
    const bool hasText = error != diagnostics.end() && !error->text.isEmpty();
    throw DatabaseError(DatabaseError::Statement,
                        hasText ? error->text : u"The database server refused the statement."_s);
}

[[noreturn]] void Fail(SQLSMALLINT type, SQLHANDLE handle)
{
    Fail(ReadDiagnostics(type, handle));
}

// The error holds all that the driver says, so that an unknown data source can be told from a missing driver. No
// password is in it.
[[noreturn]] void FailToConnect(SQLHDBC connection)
{
    bool isRefused = false;
    QStringList texts;
    for (const Diagnostic &diagnostic : ReadDiagnostics(SQL_HANDLE_DBC, connection)) {
        isRefused |= diagnostic.state == u"28000" || diagnostic.number == loginFailed;
        texts.append(diagnostic.text);
    }
    texts.removeDuplicates();
    texts.prepend(isRefused ? u"The database server refused the login."_s
                            : u"The database server cannot be reached."_s);
    throw DatabaseError(isRefused ? DatabaseError::LoginRefused : DatabaseError::Unreachable, texts.join(u'\n'));
}

// One statement's handle with the values bound to it
class Command
{
public:
    Command(SQLHDBC connection, int seconds)
    {
        if (!SQL_SUCCEEDED(SQLAllocHandle(SQL_HANDLE_STMT, connection, &m_handle)))
            Fail(SQL_HANDLE_DBC, connection);
        SQLSetStmtAttrW(m_handle, SQL_ATTR_QUERY_TIMEOUT, reinterpret_cast<SQLPOINTER>(qintptr(seconds)), 0);
    }
    ~Command() { SQLFreeHandle(SQL_HANDLE_STMT, m_handle); }
    Q_DISABLE_COPY_MOVE(Command)

    void Bind(const QVariantList &values)
    {
        m_values.resize(size_t(values.size()));
        for (int i = 0; i < values.size(); ++i)
            Bind(i, values[i]);
    }

    Result Execute(const QString &sql, bool readsLastResult = false)
    {
        std::optional<Result> kept;
        SQLRETURN code = SQLExecDirectW(m_handle, Wide(sql), SQLINTEGER(sql.size()));
        if (code == SQL_NO_DATA)    // the first statement met no row; the others are still to be read
            code = SQLMoreResults(m_handle);
        while (code != SQL_NO_DATA) {
            RequireSuccess(code);
            SQLSMALLINT columns = 0;
            SQLNumResultCols(m_handle, &columns);
            if (columns > 0) {
                const Result result = ReadRows(columns);
                if (!kept || readsLastResult)
                    kept = result;
            }
            code = SQLMoreResults(m_handle);
        }
        return kept.value_or(Result());
    }

private:
    // A value in the form in which the driver reads it, while the statement runs
    struct Bound {
        QString text;
        QByteArray ascii;
        qint64 number = 0;
        double real = 0;
        SQL_TIMESTAMP_STRUCT moment = {};
        SQLLEN size = 0;
    };

    // Microsoft's driver calls an error inside a procedure a success with information
    void RequireSuccess(SQLRETURN code)
    {
        if (code == SQL_SUCCESS)
            return;
        const QList<Diagnostic> diagnostics = ReadDiagnostics(SQL_HANDLE_STMT, m_handle);
        if (code != SQL_SUCCESS_WITH_INFO || std::ranges::any_of(diagnostics, &Diagnostic::IsError))
            Fail(diagnostics);
    }

    void Bind(int position, const QVariant &value)
    {
        Bound &bound = m_values[size_t(position)];
        const auto bind = [&](SQLSMALLINT cType, SQLSMALLINT sqlType, SQLULEN columnSize, SQLSMALLINT decimals,
                              void *data, SQLLEN size) {
            bound.size = size;
            const SQLRETURN code
                = SQLBindParameter(m_handle, SQLUSMALLINT(position + 1), SQL_PARAM_INPUT, cType, sqlType, columnSize,
                                   decimals, data, qMax<SQLLEN>(size, 0), &bound.size);
            if (!SQL_SUCCEEDED(code))
                Fail(SQL_HANDLE_STMT, m_handle);
        };
        if (value.isNull()) {
            bind(SQL_C_CHAR, SQL_VARCHAR, longestVarchar, 0, nullptr, SQL_NULL_DATA);
        } else if (value.userType() == qMetaTypeId<Money>()) {
            bound.text = value.value<Money>().ToText();
            bind(SQL_C_WCHAR, SQL_DECIMAL, 19, 4, Wide(bound.text), bound.text.size() * 2);
        } else if (value.userType() == QMetaType::QDateTime || value.userType() == QMetaType::QDate) {
            const QDateTime moment = value.toDateTime();
            const QDate day = moment.date();
            const QTime time = moment.time();
            bound.moment = {SQLSMALLINT(day.year()),
                            SQLUSMALLINT(day.month()),
                            SQLUSMALLINT(day.day()),
                            SQLUSMALLINT(time.hour()),
                            SQLUSMALLINT(time.minute()),
                            SQLUSMALLINT(time.second()),
                            SQLUINTEGER(time.msec()) * 1'000'000};
            bind(SQL_C_TYPE_TIMESTAMP, SQL_TYPE_TIMESTAMP, 23, 3, &bound.moment, sizeof bound.moment);
        } else if (value.userType() == QMetaType::Double) {
            bound.real = value.toDouble();
            bind(SQL_C_DOUBLE, SQL_DOUBLE, 15, 0, &bound.real, sizeof bound.real);
        } else if (value.userType() == QMetaType::QString) {
            // A plain text goes as varchar: compared with an nvarchar value, a varchar key would lose its index. All
            // are declared with one size, since the server makes a new plan for each size.
            bound.text = value.toString();
            const auto size = SQLULEN(bound.text.size());
            if (std::ranges::all_of(std::as_const(bound.text), [](QChar letter) { return letter.unicode() < 128; })) {
                bound.ascii = bound.text.toLatin1();
                bind(SQL_C_CHAR, size > longestVarchar ? SQL_LONGVARCHAR : SQL_VARCHAR, qMax(size, longestVarchar), 0,
                     bound.ascii.data(), bound.ascii.size());
            } else {
                bind(SQL_C_WCHAR, size > longestNvarchar ? SQL_WLONGVARCHAR : SQL_WVARCHAR, qMax(size, longestNvarchar),
                     0, Wide(bound.text), bound.text.size() * 2);
            }
        } else {
            bound.number = value.toLongLong();
            const bool isSmall = bound.number == int(bound.number);
            bind(SQL_C_SBIGINT, isSmall ? SQL_INTEGER : SQL_BIGINT, 0, 0, &bound.number, sizeof bound.number);
        }
    }

    Result ReadRows(int columns)
    {
        QStringList names;
        std::vector<SQLSMALLINT> types, scales;
        for (int column = 1; column <= columns; ++column) {
            char16_t name[256] = {};
            SQLSMALLINT size = 0, type = 0, decimals = 0, nullable = 0;
            SQLULEN columnSize = 0;
            SQLDescribeColW(m_handle, SQLUSMALLINT(column), reinterpret_cast<SQLWCHAR *>(name), 256, &size, &type,
                            &columnSize, &decimals, &nullable);
            names.append(QString::fromUtf16(name));
            types.push_back(type);
            scales.push_back(decimals);
        }
        QList<QVariantList> rows;
        SQLRETURN code;
        while ((code = SQLFetch(m_handle)) != SQL_NO_DATA) {
            RequireSuccess(code);
            QVariantList row;
            for (int column = 1; column <= columns; ++column)
                row.append(ReadValue(column, types[size_t(column - 1)], scales[size_t(column - 1)]));
            rows.append(std::move(row));
        }
        return Result(std::move(names), std::move(rows));
    }

    // A value of fixed size, such as a number; Text reads one of any length
    template <typename T>
    std::optional<T> Fixed(int column, SQLSMALLINT type)
    {
        T value = {};
        SQLLEN size = 0;
        if (!SQL_SUCCEEDED(SQLGetData(m_handle, SQLUSMALLINT(column), type, &value, sizeof value, &size)))
            Fail(SQL_HANDLE_STMT, m_handle);
        return size == SQL_NULL_DATA ? std::nullopt : std::optional(value);
    }

    std::optional<QString> Text(int column)
    {
        QString text;
        std::vector<char16_t> piece(2048);
        while (true) {
            SQLLEN size = 0;
            const SQLLEN room = SQLLEN(piece.size() * 2);
            const SQLRETURN code = SQLGetData(m_handle, SQLUSMALLINT(column), SQL_C_WCHAR, piece.data(), room, &size);
            if (code == SQL_NO_DATA)
                return text;
            if (!SQL_SUCCEEDED(code))
                Fail(SQL_HANDLE_STMT, m_handle);
            if (size == SQL_NULL_DATA)
                return std::nullopt;
            const bool isWhole = size != SQL_NO_TOTAL && size < room;
            text += isWhole ? QString::fromUtf16(piece.data(), size / 2)
                            : QString::fromUtf16(piece.data(), qsizetype(piece.size()) - 1);
            if (isWhole)
                return text;
        }
    }

    QVariant WholeNumber(int column)
    {
        const auto text = Text(column);
        bool isNumber = false;
        const qint64 number = text ? text->toLongLong(&isNumber) : 0;
        if (!isNumber)    // it has more digits than any number here
            return text ? QVariant(*text) : QVariant();
        return number == int(number) ? QVariant(int(number)) : QVariant(number);
    }

    QVariant ReadValue(int column, SQLSMALLINT type, SQLSMALLINT scale)
    {
        const auto variant = [](const auto &value) { return value ? QVariant::fromValue(*value) : QVariant(); };
        switch (type) {
        case SQL_INTEGER:
        case SQL_SMALLINT:
        case SQL_TINYINT:
            return variant(Fixed<int>(column, SQL_C_SLONG));
        case SQL_BIGINT:
            return variant(Fixed<qint64>(column, SQL_C_SBIGINT));
        case SQL_BIT: {
            const auto bit = Fixed<uchar>(column, SQL_C_BIT);
            return bit ? QVariant(*bit != 0) : QVariant();
        }
        case SQL_REAL:
        case SQL_FLOAT:
        case SQL_DOUBLE:
            return variant(Fixed<double>(column, SQL_C_DOUBLE));
        case SQL_DECIMAL:
        case SQL_NUMERIC: {
            if (scale == 0)
                return WholeNumber(column);
            const auto text = Text(column);
            const auto amount = text ? Money::FromText(*text) : std::nullopt;
            if (text && !amount)
                throw DatabaseError(DatabaseError::Statement, u"The amount %1 is too large."_s.arg(*text));
            return variant(amount);
        }
        case SQL_TYPE_DATE:
        case SQL_TYPE_TIMESTAMP: {
            const auto moment = Fixed<SQL_TIMESTAMP_STRUCT>(column, SQL_C_TYPE_TIMESTAMP);
            if (!moment)
                return {};
            return QDateTime(QDate(moment->year, moment->month, moment->day),
                             QTime(moment->hour, moment->minute, moment->second, int(moment->fraction / 1'000'000)));
        }
        case SQL_CHAR:
        case SQL_WCHAR: {
            auto text = Text(column);
            while (text && text->endsWith(u' '))    // a char(n) is filled up with blanks, which no server counts
                text->chop(1);
            return variant(text);
        }
        default:
            return variant(Text(column));
        }
    }

    SQLHSTMT m_handle = nullptr;
    std::vector<Bound> m_values;
};

}

ServerDatabase::ServerDatabase(const QString &connectionString) : m_connectionString(connectionString)
{
    SQLAllocHandle(SQL_HANDLE_ENV, nullptr, &m_environment);
    SQLSetEnvAttr(m_environment, SQL_ATTR_ODBC_VERSION, reinterpret_cast<SQLPOINTER>(SQL_OV_ODBC3), 0);
    try {
        Open();
    } catch (...) {
        Close();
        SQLFreeHandle(SQL_HANDLE_ENV, m_environment);
        throw;
    }
}

ServerDatabase::~ServerDatabase()
{
    Close();
    SQLFreeHandle(SQL_HANDLE_ENV, m_environment);
}

void ServerDatabase::Open()
{
    Close();
    SQLAllocHandle(SQL_HANDLE_DBC, m_environment, &m_connection);
    SQLSetConnectAttrW(m_connection, SQL_ATTR_LOGIN_TIMEOUT, reinterpret_cast<SQLPOINTER>(qintptr(loginSeconds)), 0);
    const SQLRETURN code
        = SQLDriverConnectW(m_connection, nullptr, Wide(m_connectionString), SQLSMALLINT(m_connectionString.size()),
                            nullptr, 0, nullptr, SQL_DRIVER_NOPROMPT);
    if (!SQL_SUCCEEDED(code))
        FailToConnect(m_connection);
    m_isLost = false;

    char16_t name[256] = {};
    SQLSMALLINT size = 0;
    SQLGetInfoW(m_connection, SQL_SERVER_NAME, name, sizeof name, &size);
    // FreeTDS does not tell it: then it is what the connection calls the server
    static const QRegularExpression given(uR"((^|;) *(DSN|Server|Servername) *= *\{?([^;}]*))"_s,
                                          QRegularExpression::CaseInsensitiveOption);
    m_serverName = name[0] ? QString::fromUtf16(name) : given.match(m_connectionString).captured(3).trimmed();
    // Many procedures get their dates as texts, the month first, and a login of another language reads the day first
    Execute({u"SET DATEFORMAT mdy"_s, false, {}}, briefSeconds);
}

void ServerDatabase::Close() noexcept
{
    if (!m_connection)
        return;
    SQLDisconnect(m_connection);
    SQLFreeHandle(SQL_HANDLE_DBC, m_connection);
    m_connection = nullptr;
    m_isLost = true;
}

Result ServerDatabase::Run(const Request &request)
{
    if (m_isLost && IsInTransaction())
        throw DatabaseError(DatabaseError::Lost, lostText);
    if (m_isLost)
        Open();
    return Execute(request, Seconds());
}

Result ServerDatabase::Execute(const Request &request, int seconds)
{
    try {
        Command command(m_connection, seconds);
        command.Bind(request.values);
        if (!request.isCall)
            return command.Execute(request.text, request.readsLastResult);
        const QString marks = QStringList(request.values.size(), u"?"_s).join(u", "_s);
        return command.Execute(u"{call "_s + request.text + (marks.isEmpty() ? u"}"_s : u'(' + marks + u")}"_s));
    } catch (const DatabaseError &error) {
        SQLUINTEGER isDead = SQL_CD_FALSE;
        SQLGetConnectAttrW(m_connection, SQL_ATTR_CONNECTION_DEAD, &isDead, SQL_IS_UINTEGER, nullptr);
        if (error.kind == DatabaseError::TimedOut) {
            Close();    // a procedure that was given up may have left a transaction of its own open
        } else if (isDead == SQL_CD_TRUE) {
            Close();
            throw DatabaseError(DatabaseError::Lost, lostText);
        }
        throw;
    }
}

// Transactions begin and end by statements, because only a statement has a time limit with every driver
void ServerDatabase::Begin()
{
    const Request begin{u"BEGIN TRANSACTION"_s, false, {}};
    const int seconds = qMin(Seconds(), briefSeconds);
    if (m_isLost)
        Open();
    try {
        Execute(begin, seconds);
    } catch (const DatabaseError &error) {
        if (error.kind != DatabaseError::Lost)
            throw;
        Open();    // the connection had dropped since the last statement; no work is lost yet
        Execute(begin, seconds);
    }
}

void ServerDatabase::Commit()
{
    Run({u"COMMIT TRANSACTION"_s, false, {}});
}

void ServerDatabase::Rollback() noexcept
{
    try {
        if (!m_isLost)
            Execute({u"IF @@TRANCOUNT > 0 ROLLBACK TRANSACTION"_s, false, {}}, qMin(Seconds(), briefSeconds));
    } catch (const std::exception &) {
        Close();    // a closed connection rolls back by itself
    }
}

QString WithPassword(const QString &connectionString, const QString &password)
{
    // Drivers differ over a "}" between braces, so braces stand only where they must
    const bool needsBraces = password.contains(u';') || password.startsWith(u'{') || password != password.trimmed();
    const QString written = needsBraces ? u'{' + QString(password).replace(u'}', u"}}"_s) + u'}' : password;
    return connectionString + (connectionString.endsWith(u';') ? u"PWD="_s : u";PWD="_s) + written + u';';
}
