#include "frmControlPanel.h"

#include "Administration.h"
#include "platform/Refusal.h"
#include "data/StationLog.h"
#include "frmChargeSlipVerification.h"
#include "platform/Database.h"
#include "platform/Formats.h"
#include "platform/Messages.h"
#include "platform/TypedNumber.h"
#include "ui_frmControlPanel.h"

namespace {

template <typename T>
bool Is(const SettingInfo &setting)
{
    return std::holds_alternative<T Settings::*>(setting.member);
}

bool IsSwitch(const SettingInfo &setting)
{
    return Is<bool>(setting);
}

int MaxLength(const SettingInfo &setting)
{
    return setting.table == SettingsTable::NurseSetup ? 200 : 120;
}

[[noreturn]] void Refuse(const SettingInfo &setting, const QString &wanted)
{
    throw Refused({u"%1 takes %2. Nothing was saved."_s.arg(setting.name, wanted)});
}

// On the day that a server gives a time without one
QDateTime ReadTimeOfDay(const SettingInfo &setting, const QString &text)
{
    for (const QString &format : {u"h:mm:ss AP"_s, u"h:mm AP"_s, u"H:mm:ss"_s, u"H:mm"_s}) {
        if (const QTime time = QLocale::c().toTime(text.toUpper(), format); time.isValid())
            return {QDate(1900, 1, 1), time};
    }
    Refuse(setting, u"a time of day, such as 5:00 PM"_s);
}

// What was typed, as the setting is stored. What could not be loaded again is refused.
QVariant ValueToStore(const SettingInfo &setting, const QString &text)
{
    if (text.size() > MaxLength(setting))
        Refuse(setting, u"at most %1 characters"_s.arg(MaxLength(setting)));
    if (Is<QDateTime>(setting))
        return text.isEmpty() ? QVariant() : ReadTimeOfDay(setting, text);
    if (!Is<int>(setting) && !Is<double>(setting))
        return text;
    const auto number = ParseTyped(text, {.decimals = Is<int>(setting) ? 0 : 4});
    if (!number || *number > std::numeric_limits<int>::max())
        Refuse(setting, Is<int>(setting) ? u"a whole number"_s : u"a number"_s);
    return PlainNumber(*number);
}

QTableWidgetItem *ValueItem(const Settings &settings, const SettingInfo &setting)
{
    auto *item = new QTableWidgetItem;
    const QVariant value
        = std::visit([&](auto member) { return QVariant::fromValue(settings.*member); }, setting.member);
    if (IsSwitch(setting)) {
        item->setFlags(Qt::ItemIsEnabled | Qt::ItemIsSelectable | Qt::ItemIsUserCheckable);
        item->setCheckState(value.toBool() ? Qt::Checked : Qt::Unchecked);
    } else {
        item->setText(Is<QDateTime>(setting) ? TimeText(value.toDateTime().time()) : ShownText(value));
    }
    return item;
}

}

frmControlPanel::frmControlPanel(Station &station, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmControlPanel>())
{
    m_ui->setupUi(this);
    m_ui->tblSettings->setColumnCount(2);
    m_ui->tblSettings->setHorizontalHeaderLabels({u"Setting"_s, u"Value"_s});
    m_ui->tblSettings->verticalHeader()->hide();
    m_ui->tblSettings->verticalHeader()->setDefaultSectionSize(26);
    m_ui->tblSettings->horizontalHeader()->setDefaultAlignment(Qt::AlignLeft | Qt::AlignVCenter);
    m_ui->tblSettings->setColumnWidth(0, 420);
    m_ui->tblSettings->horizontalHeader()->setStretchLastSection(true);

    On(m_ui->txtFind, &QLineEdit::textChanged, [this](const QString &text) { Find(text); });
    On(m_ui->cmdSave, &QPushButton::clicked, [this] { Save(); });
    On(m_ui->cmdSlipSequence, &QPushButton::clicked, [this] { OpenWindow<frmChargeSlipVerification>(); });
    SetButtons(m_ui->cmdSave, m_ui->cmdClose);
    Fill();
    On(m_ui->tblSettings, &QTableWidget::cellChanged, [this](int row) { MarkChanged(row); });
}

frmControlPanel::~frmControlPanel() = default;

// Only what was read just now may be changed, or an old value would be written back over a new one
void frmControlPanel::Fill()
{
    m_station.settings = LoadSettings(m_station.database);
    const QList<SettingInfo> &settings = AllSettings();
    m_ui->tblSettings->setRowCount(int(settings.size()));
    for (int row = 0; row < settings.size(); ++row) {
        auto *name = new QTableWidgetItem(settings[row].name);
        name->setFlags(Qt::ItemIsEnabled | Qt::ItemIsSelectable);
        m_ui->tblSettings->setItem(row, 0, name);
        m_ui->tblSettings->setItem(row, 1, ValueItem(m_station.settings, settings[row]));
    }
}

void frmControlPanel::Find(const QString &text)
{
    for (int row = 0; row < m_ui->tblSettings->rowCount(); ++row)
        m_ui->tblSettings->setRowHidden(
            row, !m_ui->tblSettings->item(row, 0)->text().contains(text.trimmed(), Qt::CaseInsensitive));
}

void frmControlPanel::MarkChanged(int row)
{
    m_changed.insert(row);
    m_ui->lblChanged->setText(u"%1 changed"_s.arg(m_changed.size()));
    m_ui->cmdSave->setEnabled(true);
}

void frmControlPanel::Save()
{
    m_ui->cmdSave->setFocus();    // its Alt key leaves a cell open, with what was typed last
    Transaction change(m_station.database);
    for (const int row : m_changed) {
        const SettingInfo &setting = AllSettings()[row];
        const QTableWidgetItem *item = m_ui->tblSettings->item(row, 1);
        const QString text
            = IsSwitch(setting) ? QString::number(item->checkState() == Qt::Checked) : item->text().trimmed();
        StoreSetting(m_station.database, setting, ValueToStore(setting, text));
        WriteStationLog(m_station, {}, (u"SETTING "_s + setting.name + u": "_s + text).left(200),
                        m_station.user.EmployeeCode);
    }
    change.Commit();

    m_changed.clear();
    m_ui->cmdSave->setEnabled(false);
    m_ui->lblChanged->clear();
    m_station.ReloadSettings();
    Tell(this, u"The settings were saved. Each station uses them from its next start."_s);
}
