#include "frmDebug.h"

#include "platform/Database.h"
#include "ui_frmDebug.h"

#include <QFile>

frmDebug::frmDebug(Station &station, QWidget *parent) : Window(station, parent), m_ui(std::make_unique<Ui::frmDebug>())
{
    m_ui->setupUi(this);
    m_ui->mshObjects->SetColumns({{u"Name", u"Missing in the database"_s, 60}});
    m_ui->mshObjects->SetEmptyText(u"Nothing is missing"_s);
    On(m_ui->cmdCheck, &QPushButton::clicked, [this] { Check(); });
    On(m_ui->cmdClose, &QPushButton::clicked, [this] { reject(); });
    Attempt([this] { Check(); });
}

frmDebug::~frmDebug() = default;

void frmDebug::Check()
{
    QFile list(QApplication::applicationDirPath()
               + u"/DatabaseObjects.txt"_s);    // made by the build from our own statements
    if (!list.open(QIODevice::ReadOnly))
        throw std::runtime_error("The program's list of database objects is missing.");
    const QStringList names = QString::fromUtf8(list.readAll()).split(u'\n', Qt::SkipEmptyParts);

    QList<QVariantList> missing;
    for (const QString &name : names) {
        if (m_station.database.Value(u"SELECT OBJECT_ID(?) AS ObjectID"_s, name).isNull())
            missing.append({name});
    }
    m_ui->mshObjects->SetRows(Result({u"Name"_s}, missing));
    m_ui->lblSummary->setText(u"%1 tables and procedures checked, %2 missing."_s.arg(names.size()).arg(missing.size()));
}
