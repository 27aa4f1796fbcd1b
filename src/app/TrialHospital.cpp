#include "TrialHospital.h"

#include "platform/sql/EmbeddedDatabase.h"

#include <QCryptographicHash>
#include <QDir>
#include <QDirIterator>
#include <QTemporaryDir>

#include <filesystem>

namespace {

// Changes when the embedded engine builds its tables in another way, so that older files are not taken
const QByteArray tableLayout = "4";

QStringList SqlFiles(const QString &folder)
{
    QStringList files;
    for (QDirIterator file(folder, {u"*.sql"_s}, QDir::Files, QDirIterator::Subdirectories); file.hasNext();)
        files.append(file.next());
    files.sort();
    return files;
}

QString Read(const QString &path)
{
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly))
        throw std::runtime_error("A file of the trial hospital cannot be read.");
    return QString::fromUtf8(file.readAll());
}

bool IsRoutine(const QString &sql)
{
    return sql.contains(u"CREATE PROCEDURE"_s) || sql.contains(u"CREATE FUNCTION"_s);
}

[[noreturn]] void FailIn(const QString &file, const std::exception &error)
{
    throw std::runtime_error(QFileInfo(file).fileName().toStdString() + ": " + error.what());
}

}

void BuildHospital(EmbeddedDatabase &database, const QString &databaseFolder)
{
    const QStringList definitions
        = SqlFiles(databaseFolder + u"/hospital"_s) + SqlFiles(databaseFolder + u"/components"_s);
    Transaction whole(database);    // one wait for the disk, not one for each file
    for (const bool routines : {false, true}) {
        for (const QString &file : definitions) {
            const QString sql = Read(file);
            if (IsRoutine(sql) != routines)
                continue;
            try {
                database.Define(sql, QFileInfo(file).dir().dirName());
            } catch (const std::exception &error) {
                FailIn(file, error);
            }
        }
    }
    for (const QString &file : SqlFiles(databaseFolder + u"/trial"_s)) {
        try {
            database.Query(Read(file));
        } catch (const std::exception &error) {
            FailIn(file, error);
        }
    }
    whole.Commit();
}

QString TrialHospitalFile(const QString &databaseFolder, const QString &dataFolder, const QDateTime &madeAt)
{
    QCryptographicHash content(QCryptographicHash::Sha1);
    content.addData(tableLayout);
    content.addData(madeAt.toString(Qt::ISODate).toUtf8());
    for (const QString &file : SqlFiles(databaseFolder)) {
        content.addData(file.mid(databaseFolder.size()).toUtf8());
        content.addData(Read(file).toUtf8());
    }
    const QString name = u"hospital-%1.db"_s.arg(QString::fromLatin1(content.result().toHex().left(8)));
    const QString file = dataFolder + u'/' + name;
    if (QFile::exists(file))
        return file;

    // Built aside and moved into place when it is whole, since another station may be doing the same
    QDir().mkpath(dataFolder);
    const QTemporaryDir workplace(dataFolder + u"/new-XXXXXX"_s);
    const QString draft = workplace.filePath(name);
    {
        EmbeddedDatabase database(draft);
        if (madeAt.isValid())
            database.SetClock(madeAt);
        BuildHospital(database, databaseFolder);
    }
    // A link, unlike a rename, never touches what a faster station has put there and may be using; its file is as good
    std::error_code isThere;
    std::filesystem::create_hard_link(draft.toStdU16String(), file.toStdU16String(), isThere);
    if (!QFile::exists(file))
        throw std::runtime_error("The trial hospital cannot be written.");
    return file;
}
