#include "ServerDatabase.h"

#include <sql.h>
#include <sqlext.h>

#include <vector>

namespace {

constexpr int loginSeconds = 5;
const QString lostText = u"The connection to the database server was lost."_s;

SQLWCHAR *Wide(const QString &text)
{
    return reinterpret_cast<SQLWCHAR *>(const_cast<char16_t *>(reinterpret_cast<const char16_t *>(text.utf16())));
}

[[noreturn]] void Fail(SQLSMALLINT type, SQLHANDLE handle, DatabaseError::Kind otherwise = DatabaseError::Statement)
{
    char16_t state[6] = {};
    char16_t text[1024] = {};
    SQLINTEGER number = 0;
    SQLSMALLINT size = 0;
    SQLGetDiagRecW(type, handle, 1, reinterpret_cast<SQLWCHAR *>(state), &number, reinterpret_cast<SQLWCHAR *>(text),
                   1024, &size);

    const QString code = QString::fromUtf16(state);
    QString message = QString::fromUtf16(text);
    message.remove(0, message.lastIndexOf(u']') + 1);    // "[FreeTDS][SQL Server]"
    if (code == u"28000" || number == 18456)
        throw DatabaseError(DatabaseError::LoginRefused, u"The database server refused the login."_s);
    if (code == u"HYT00")
        throw DatabaseError(otherwise == DatabaseError::Statement ? DatabaseError::TimedOut : otherwise,
                            u"The database server did not answer in time."_s);
    if (otherwise != DatabaseError::Statement)
        throw DatabaseError(otherwise, u"The database server cannot be reached."_s);
    throw DatabaseError(DatabaseError::Statement,
                        message.isEmpty() ? u"The database server refused the statement."_s : message);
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

    Result Execute(const QString &sql)
    {
        Result first;
        bool hasFirst = false;
        qint64 affected = 0;
        SQLRETURN code = SQLExecDirectW(m_handle, Wide(sql), SQLINTEGER(sql.size()));
        while (code != SQL_NO_DATA) {
            if (!SQL_SUCCEEDED(code))
                Fail(SQL_HANDLE_STMT, m_handle);
            SQLSMALLINT columns = 0;
            SQLNumResultCols(m_handle, &columns);
            if (columns > 0) {
                const Result result = Read(columns);
                if (!hasFirst)
                    first = result;
                hasFirst = true;
            } else {
                SQLLEN count = 0;
                SQLRowCount(m_handle, &count);
                affected = count > 0 ? count : affected;
            }
            code = SQLMoreResults(m_handle);
        }
        return hasFirst ? first : Result({}, {}, affected);
    }

private:
    struct Bound {
        QString text;
        qint64 number = 0;
        double real = 0;
        SQL_TIMESTAMP_STRUCT moment = {};
        SQLLEN size = 0;
    };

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
            bind(SQL_C_WCHAR, SQL_WVARCHAR, 1, 0, nullptr, SQL_NULL_DATA);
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
            bound.text = value.toString();
            const SQLULEN size = qMax<SQLULEN>(1, SQLULEN(bound.text.size()));
            bind(SQL_C_WCHAR, size > 4000 ? SQL_WLONGVARCHAR : SQL_WVARCHAR, size, 0, Wide(bound.text),
                 bound.text.size() * 2);
        } else {
            bound.number = value.toLongLong();
            const bool isSmall = bound.number == int(bound.number);
            bind(SQL_C_SBIGINT, isSmall ? SQL_INTEGER : SQL_BIGINT, 0, 0, &bound.number, sizeof bound.number);
        }
    }

    Result Read(int columns)
    {
        QStringList names;
        std::vector<SQLSMALLINT> types;
        for (int column = 1; column <= columns; ++column) {
            char16_t name[256] = {};
            SQLSMALLINT size = 0, type = 0, decimals = 0, nullable = 0;
            SQLULEN columnSize = 0;
            SQLDescribeColW(m_handle, SQLUSMALLINT(column), reinterpret_cast<SQLWCHAR *>(name), 256, &size, &type,
                            &columnSize, &decimals, &nullable);
            names.append(QString::fromUtf16(name));
            types.push_back(type);
        }
        QList<QVariantList> rows;
        SQLRETURN code;
        while (SQL_SUCCEEDED(code = SQLFetch(m_handle))) {
            QVariantList row;
            for (int column = 1; column <= columns; ++column)
                row.append(Read(column, types[size_t(column - 1)]));
            rows.append(std::move(row));
        }
        if (code != SQL_NO_DATA)
            Fail(SQL_HANDLE_STMT, m_handle);
        return Result(std::move(names), std::move(rows));
    }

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

    QVariant Read(int column, SQLSMALLINT type)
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
            const auto text = Text(column);
            const auto amount = text ? Money::FromText(*text) : std::nullopt;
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
        Fail(SQL_HANDLE_DBC, m_connection, DatabaseError::Unreachable);
    m_isLost = false;

    char16_t name[256] = {};
    SQLSMALLINT size = 0;
    SQLGetInfoW(m_connection, SQL_SERVER_NAME, name, sizeof name, &size);
    m_serverName = QString::fromUtf16(name);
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
    if (m_isLost && m_inTransaction)
        throw DatabaseError(DatabaseError::Lost, lostText);
    if (m_isLost)
        Open();
    try {
        Command command(m_connection, Seconds());
        command.Bind(request.values);
        if (!request.isCall)
            return command.Execute(request.text);
        const QString marks = QStringList(request.values.size(), u"?"_s).join(u", "_s);
        return command.Execute(u"{call "_s + request.text + (marks.isEmpty() ? u"}"_s : u'(' + marks + u")}"_s));
    } catch (const DatabaseError &) {
        SQLUINTEGER isDead = SQL_CD_FALSE;
        SQLGetConnectAttrW(m_connection, SQL_ATTR_CONNECTION_DEAD, &isDead, SQL_IS_UINTEGER, nullptr);
        m_isLost = isDead == SQL_CD_TRUE;
        if (m_isLost)
            throw DatabaseError(DatabaseError::Lost, lostText);
        throw;
    }
}

bool ServerDatabase::SetAutocommit(bool on) noexcept
{
    const qintptr mode = on ? SQL_AUTOCOMMIT_ON : SQL_AUTOCOMMIT_OFF;
    return SQL_SUCCEEDED(
        SQLSetConnectAttrW(m_connection, SQL_ATTR_AUTOCOMMIT, reinterpret_cast<SQLPOINTER>(mode), SQL_IS_UINTEGER));
}

void ServerDatabase::Begin()
{
    if (m_isLost
        || !SetAutocommit(false)) {    // the connection may have dropped since the last statement; no work is lost yet
        Open();
        if (!SetAutocommit(false))
            Fail(SQL_HANDLE_DBC, m_connection);
    }
    m_inTransaction = true;
}

void ServerDatabase::Commit()
{
    if (m_isLost)
        throw DatabaseError(DatabaseError::Statement,
                            u"The connection to the database server was lost. Nothing was saved."_s);
    m_isLost = !SQL_SUCCEEDED(SQLEndTran(SQL_HANDLE_DBC, m_connection, SQL_COMMIT));
    if (m_isLost)
        throw DatabaseError(DatabaseError::Lost, lostText);
    m_inTransaction = false;
    m_isLost = !SetAutocommit(true);
}

void ServerDatabase::Rollback() noexcept
{
    m_inTransaction = false;
    const bool isDone
        = !m_isLost && SQL_SUCCEEDED(SQLEndTran(SQL_HANDLE_DBC, m_connection, SQL_ROLLBACK)) && SetAutocommit(true);
    m_isLost = !isDone;    // a closed connection rolls back by itself
}
