#pragma once

#include "Trial.h"
#include "data/Patient.h"
#include "data/Station.h"
#include "platform/sql/EmbeddedDatabase.h"

#include <QProcess>
#include <QTemporaryDir>

#include <memory>

// A hospital of its own for one test: a fresh copy of the trial hospital, in milliseconds. With
// QUORVIN_TEST_SERVER set, the program under test reaches it through ODBC and the stand-in server.
class Hospital
{
public:
    // Options of the stand-in server, such as "--drop-after 3"; a test that gives them runs only over ODBC
    explicit Hospital(const QStringList &serverOptions = {});
    ~Hospital();
    Q_DISABLE_COPY_MOVE(Hospital)

    static bool IsOverOdbc() { return qEnvironmentVariableIsSet("QUORVIN_TEST_SERVER"); }

    // The workstation of a nurse at work: user NURSE1 unless another is named
    ::Station &Station(const QString &id = u"3W"_s, const QString &user = u"NURSE1"_s);

    ::Patient Patient(const QString &admission);    // as the chart loads it

    // Looks into the file itself, past the program's connection
    EmbeddedDatabase &Inside() { return *m_inside; }
    ::Row Row(const QString &sql, const auto &...values) { return m_inside->Query(sql, values...).First(); }
    QString Value(const QString &sql, const auto &...values) { return Row(sql, values...).Text(0); }

    void Set(const QString &setupKey, const QString &value);    // a row of STATION..tbNurseSetup
    void SetSite(std::optional<Site> site);                     // also for the stations that are at work already
    void SetClock(const QDateTime &moment) { m_inside->SetClock(moment); }

    // Everything that is stored, but for the error log and the counters whose numbers stay spent
    QByteArray Fingerprint();

    QString File() const { return m_folder.filePath(u"hospital.db"_s); }
    QString ConnectionString() const { return m_connection; }

private:
    void StartServer(const QStringList &options);

    QTemporaryDir m_folder;
    std::unique_ptr<EmbeddedDatabase> m_inside;
    QProcess m_server;
    QString m_connection;
    std::unique_ptr<Database> m_database;
    std::vector<std::unique_ptr<::Station>> m_stations;
};
