#include "Hospital.h"

#include "app/TrialHospital.h"
#include "components/PatientSearch.h"
#include "platform/database/ServerDatabase.h"

#include <QApplication>
#include <QCryptographicHash>
#include <QTest>

namespace {

// Every test begins at the same moment, whenever it is run. QUORVIN_TEST_TIME=2027-01-01T00:10 tries another.
QDateTime Beginning()
{
    return QDateTime::fromString(qEnvironmentVariable("QUORVIN_TEST_TIME", u"2026-11-18T14:20"_s), Qt::ISODate);
}

}

Hospital::Hospital(const QStringList &serverOptions)
{
    const QString home = QCoreApplication::applicationDirPath();
    static const QString made = TrialHospitalFile(home + u"/database"_s, home + u"/test-hospital"_s, Beginning());
    if (!QFile::copy(made, File()))
        qFatal("The trial hospital cannot be copied.");
    QFile::setPermissions(File(), QFile::ReadOwner | QFile::WriteOwner);
    m_inside = std::make_unique<EmbeddedDatabase>(File());
    m_inside->StartClock(Beginning().addSecs(1));

    if (IsOverOdbc() || !serverOptions.isEmpty()) {
        StartServer(serverOptions);
        m_database = std::make_unique<ServerDatabase>(m_connection);
    } else {
        m_database = std::make_unique<EmbeddedDatabase>(File());
    }
}

Hospital::~Hospital()
{
    m_stations.clear();
    m_database.reset();
    m_server.kill();
    m_server.waitForFinished();
}

void Hospital::StartServer(const QStringList &options)
{
    const QString home = QCoreApplication::applicationDirPath();
    m_server.setProcessChannelMode(QProcess::SeparateChannels);
    m_server.setStandardErrorFile(QProcess::nullDevice());
    m_server.start(u"/usr/bin/python3"_s,
                   QStringList{home + u"/tds/server.py"_s, u"--backend"_s, u"'%1/engine' '%2'"_s.arg(home, File())}
                       + options);
    if (!m_server.waitForReadyRead(20'000))
        qFatal("The stand-in server does not start.");
    const QString port = QString::fromLatin1(m_server.readLine()).trimmed();
    m_connection = u"Driver=FreeTDS;Server=127.0.0.1;Port=%1;TDS_Version=7.4;ClientCharset=UTF-8;UID=x"_s.arg(port);
    const qsizetype password = options.indexOf(u"--password"_s);
    m_connection = WithPassword(m_connection, password < 0 ? u"y"_s : options.value(password + 1));
}

Station &Hospital::Station(const QString &id, const QString &user)
{
    const ::Row employee = Row(
        u"SELECT LastName + ', ' + FirstName, Stations FROM PASSWORD..tbPasswordMain WHERE EmployeeID = '%1'"_s.arg(
            user));
    const QString name
        = m_inside->Value(u"SELECT Station FROM BUILD_FILE..tbCoStation WHERE StationID = ?"_s, id).toString();
    m_stations.push_back(std::make_unique<::Station>(::Station{.database = *m_database,
                                                               .user = {user, employee.Text(0), employee.Text(1)},
                                                               .settings = LoadSettings(*m_database),
                                                               .id = id,
                                                               .name = name,
                                                               .isPreset = true}));
    return *m_stations.back();
}

Patient Hospital::Patient(const QString &admission)
{
    return FindPatient(Station(), admission).value();
}

void Hospital::Set(const QString &setupKey, const QString &value)
{
    m_inside->Query(u"DELETE FROM STATION..tbNurseSetup WHERE Field = ?"_s, setupKey);
    m_inside->Query(u"INSERT INTO STATION..tbNurseSetup (Field, value, status) VALUES (?, ?, '1')"_s, setupKey, value);
}

void Hospital::SetSite(std::optional<Site> site)
{
    const QString code = site ? SiteCodeOf(*site) : u""_s;
    m_inside->Query(u"UPDATE PATIENT_DATA..tbHospitalInfo SET Clientname = ?"_s, code);
    for (const auto &station : m_stations)
        station->settings.SiteCode = code;
}

QByteArray Hospital::Fingerprint()
{
    sqlite3 *file = nullptr;
    sqlite3_open(File().toUtf8().constData(), &file);
    sqlite3_create_collation(file, "TSQL", SQLITE_UTF8, nullptr,
                             [](void *, int, const void *, int, const void *) { return 0; });
    QCryptographicHash content(QCryptographicHash::Md5);
    const auto read = [file](const QByteArray &sql, const auto &take) {
        sqlite3_stmt *statement = nullptr;
        sqlite3_prepare_v2(file, sql.constData(), -1, &statement, nullptr);
        while (sqlite3_step(statement) == SQLITE_ROW)
            take(statement);
        sqlite3_finalize(statement);
    };
    QList<QByteArray> tables;
    read("SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite%' AND name NOT IN "
         "('STATION..tbNurseErrLog', 'STATION..tbNurseChargeSlip', 'STATION..tbNurseChargeSlipTerminal', "
         "'BILLING..tbAssessmentNum') ORDER BY name",
         [&](sqlite3_stmt *row) { tables.append(reinterpret_cast<const char *>(sqlite3_column_text(row, 0))); });
    for (const QByteArray &table : tables) {
        content.addData(table);
        read("SELECT * FROM [" + table + "]", [&](sqlite3_stmt *row) {
            for (int column = 0; column < sqlite3_column_count(row); ++column) {
                content.addData(QByteArray(reinterpret_cast<const char *>(sqlite3_column_text(row, column))));
                content.addData("|");
            }
        });
    }
    sqlite3_close(file);
    return content.result();
}
