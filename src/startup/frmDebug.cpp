#include "frmDebug.h"

#include "data/Procedures.h"
#include "ui_frmDebug.h"

#include <QFile>

namespace {

// The build makes this list from our own statements and components
QStringList NeededObjects()
{
    QFile list(QApplication::applicationDirPath() + u"/DatabaseObjects.txt"_s);
    if (!list.open(QIODevice::ReadOnly))
        throw std::runtime_error("The program's list of database objects is missing.");
    return QString::fromUtf8(list.readAll()).split(u'\n', Qt::SkipEmptyParts);
}

}

frmDebug::frmDebug(Station &station, QWidget *parent) : Window(station, parent), m_ui(std::make_unique<Ui::frmDebug>())
{
    m_ui->setupUi(this);
    m_ui->mshObjects->SetColumns({{u"Name", u"Missing in the database"_s}});
    m_ui->mshObjects->SetEmptyText(u"Nothing is missing"_s);
    On(m_ui->cmdCheck, &QPushButton::clicked, [this] { Check(); });
    SetButtons(nullptr, m_ui->cmdClose);
    Attempt([this] { Check(); });
}

frmDebug::~frmDebug() = default;

void frmDebug::Check()
{
    m_ui->lblSummary->clear();
    QStringList names;
    const auto findMissing = [&] {
        names = NeededObjects();
        QStringList missing;
        for (const QString &name : std::as_const(names)) {
            if (!HasDatabaseObject(m_station, name))
                missing.append(name);
        }
        return missing;
    };
    m_ui->mshObjects->Load(findMissing, [](const QString &name) { return QVariantList{name}; });
    m_ui->lblSummary->setText(
        u"%1 tables and procedures checked, %2 missing. Their columns are not checked."_s.arg(names.size())
            .arg(m_ui->mshObjects->Count()));
}
