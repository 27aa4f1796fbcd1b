#include "StartUp.h"

#include "TrialHospital.h"
#include "TrialLife.h"
#include "census/frmPatientList.h"
#include "data/Errors.h"
#include "platform/database/ServerDatabase.h"
#include "platform/messages/Messages.h"
#include "platform/sql/EmbeddedDatabase.h"
#include "startup/Banner.h"
#include "startup/StationList.h"
#include "startup/frmLogin.h"
#include "startup/frmNurseMenu.h"

#include <QApplication>
#include <QEventLoop>
#include <QInputDialog>
#include <QRegularExpression>
#include <QSettings>
#include <QSplashScreen>
#include <QStandardPaths>
#include <QWindow>

namespace {

QString ConnectionFailed(const std::exception &error)
{
    return u"Connection failed. Please make sure you are connected to the network.\n\n"_s
        + QString::fromUtf8(error.what());
}

// Whether the connection names a user without a password. To try it all the same would count as a wrong password, and
// several of these lock the user, whom all stations share.
bool NamesUserAlone(const QString &connection)
{
    const auto names = [&](const QString &key) {
        return connection.contains(
            QRegularExpression(u"(^|;)\\s*(%1)\\s*="_s.arg(key), QRegularExpression::CaseInsensitiveOption));
    };
    return names(u"UID"_s) && !names(u"PWD"_s);
}

// The password of a data source that keeps none is asked for and stays in this process. Nothing when that is cancelled.
std::unique_ptr<Database> ConnectToServer(QString connection)
{
    if (!connection.contains(u'='))
        connection = u"DSN="_s + connection;
    try {
        if (!NamesUserAlone(connection))
            return std::make_unique<ServerDatabase>(connection);
    } catch (const DatabaseError &error) {
        if (error.kind != DatabaseError::LoginRefused)
            throw;
    }
    bool isGiven = false;
    const QString password = QInputDialog::getText(nullptr, u"Quorvin"_s, u"Password of the database server"_s,
                                                   QLineEdit::Password, {}, &isGiven);
    return isGiven ? std::make_unique<ServerDatabase>(WithPassword(connection, password)) : nullptr;
}

}

StartUp::StartUp() : m_instance(QStandardPaths::writableLocation(QStandardPaths::AppConfigLocation)) { }

int StartUp::Run()
{
    // Connects first: who does not know the database's password must not close the copy that runs
    const std::unique_ptr<Database> database = Connect();
    if (!database || !CloseOtherCopy())
        return 1;
    Station station{.database = *database};
    if (!LogIn(station) || !PassMaintenance(station))
        return 1;

    Banner banner(u"Version %1\n%2"_s.arg(QApplication::applicationVersion(), station.settings.HospitalName));
    banner.setMinimumWidth(420);
    QSplashScreen splash(banner.grab());
    splash.setEnabled(false);    // a click would close it
    splash.show();
    splash.activateWindow();    // what she types already is kept for the next window, and its beginning is not lost
    QEventLoop oneSecond;
    QTimer::singleShot(1000, &oneSecond, &QEventLoop::quit);
    oneSecond.exec();
    QObject::connect(qApp, &QGuiApplication::focusWindowChanged, &splash, [&splash](const QWindow *focused) {
        if (focused && focused != splash.windowHandle())
            splash.close();
    });

    const TrialLife life(*database);
    try {
        return Work(station);
    } catch (const std::exception &error) {
        ReportError(station, nullptr, error);
        return 1;
    }
}

bool StartUp::CloseOtherCopy()
{
    using Other = SingleInstance::Other;
    Other other = m_instance.TakeOver();
    if (other == Other::Silent
        && Ask(nullptr,
               u"The program is already open on this workstation, but does not answer. It may be waiting for the "
               "server.\n\nDo you want to end it, and lose what was not saved?"_s,
               Icon::Warning, u"Confirmation"_s, Answer::No))
        other = m_instance.TakeOver(true);
    if (other == Other::Stays)
        Tell(nullptr, u"The program is already open on this workstation, with work that is not finished."_s);
    return other == Other::Gone;
}

int StartUp::Work(Station &station)
{
    switch (ChooseStation(station)) {
    case Choice::None:
        return 1;
    case Choice::Preset:
        OpenCensus(station);
        return 0;
    case Choice::Chooser:
        while (frmNurseMenu(station).exec() == QDialog::Accepted)
            OpenCensus(station);
        return 0;
    }
    return 0;
}

std::unique_ptr<Database> StartUp::Connect()
{
    try {
        const QString server = QSettings().value(u"MainSettings/Server"_s).toString();
        if (!server.isEmpty())
            return ConnectToServer(server);
        const QString folder = QApplication::applicationDirPath() + u"/database"_s;
        const QString data = QStandardPaths::writableLocation(QStandardPaths::AppDataLocation);
        return std::make_unique<EmbeddedDatabase>(TrialHospitalFile(folder, data));
    } catch (const DatabaseError &error) {
        const bool isRefused = error.kind == DatabaseError::LoginRefused;
        Tell(nullptr, isRefused ? error.Text() : ConnectionFailed(error), Icon::Warning, u"Warning"_s);
    } catch (const std::exception &error) {
        Tell(nullptr, QString::fromUtf8(error.what()), Icon::Warning, u"Warning"_s);
    }
    return nullptr;
}

bool StartUp::LogIn(Station &station)
{
    return frmLogin(station).exec() == QDialog::Accepted;
}

bool StartUp::PassMaintenance(Station &station)
{
    try {
        station.settings = LoadSettings(station.database);
    } catch (const std::exception &error) {
        Tell(nullptr, ConnectionFailed(error), Icon::Warning, u"Warning"_s);
        return false;
    }
    if (!station.settings.IsUnderMaintenance)
        return true;
    const QString text = station.settings.MaintenanceText;
    Tell(nullptr, text.isEmpty() ? u"The station software is under maintenance. Please try again later."_s : text);
    return false;
}

StartUp::Choice StartUp::ChooseStation(Station &station)
{
    const Result stations = StationsOfUser(station);
    if (stations.IsEmpty()) {
        Tell(nullptr, u"You are not assigned to a nurse station. Please ask your supervisor."_s, Icon::Warning);
        return Choice::None;
    }
    const QString preset = QSettings().value(u"MainSettings/DefaultStationID"_s).toString();
    for (const Row &row : stations) {
        const QString id = row.Trimmed(u"StationID");
        if (stations.Count() > 1 && id.compare(preset, Qt::CaseInsensitive) != 0)
            continue;
        station.id = id;
        station.name = row.Trimmed(u"Station");
        station.isPreset = true;
        return Choice::Preset;
    }
    return Choice::Chooser;
}

void StartUp::OpenCensus(Station &station)
{
    frmPatientList census(station);
    QEventLoop untilClosed;
    QObject::connect(&census, &frmPatientList::Closed, &untilClosed, &QEventLoop::quit);
    census.showMaximized();
    untilClosed.exec();    // returns only when every action that was under way has come to its end
    station.isLeft = false;
}
