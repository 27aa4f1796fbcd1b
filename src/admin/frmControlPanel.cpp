#include "frmControlPanel.h"

#include "Administration.h"
#include "data/StationLog.h"
#include "frmChargeSlipVerification.h"
#include "platform/database/Database.h"
#include "platform/messages/Messages.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"
#include "platform/text/TypedNumber.h"
#include "ui_frmControlPanel.h"
#include "window/RecordEdit.h"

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

// The time on the day that a database server takes where only a time is given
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

QString TextOf(const Settings &settings, const SettingInfo &setting)
{
    const QVariant value
        = std::visit([&](auto member) { return QVariant::fromValue(settings.*member); }, setting.member);
    if (IsSwitch(setting))
        return value.toBool() ? u"1"_s : u"0"_s;
    return Is<QDateTime>(setting) ? TimeText(value.toDateTime().time()) : ShownText(value);
}

// Four are also known by a caption
QString NameAndCaption(const QString &setting)
{
    static const QHash<QString, QString> captions{
        {u"DOrderCaseRate"_s, u"Case Rate Mode"_s},
        {u"isClearFinalDiag"_s, u"Require Final Diagnosis on Discharge Order"_s},
        {u"MultipleDxNurseCaseRate"_s, u"Allow Multiple Doctors"_s},
        {u"UseICDNurseDischarge"_s, u"ICD Searching"_s}};
    const QString caption = captions.value(setting);
    return caption.isEmpty() ? setting : u"%1 (%2)"_s.arg(setting, caption);
}

QHash<QString, QString> ReadValues(Database &database)
{
    const Settings settings = LoadSettings(database);
    QHash<QString, QString> values;
    for (const SettingInfo &setting : AllSettings())
        values.insert(setting.name, TextOf(settings, setting));
    return values;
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
    On(m_ui->tblSettings, &QTableWidget::cellChanged, [this] { ShowChangeCount(); });
}

frmControlPanel::~frmControlPanel() = default;

bool frmControlPanel::HasEntries() const
{
    return Entered() != m_loaded || Window::HasEntries();    // also in a cell that is still open
}

void frmControlPanel::Fill()
{
    const QList<SettingInfo> &settings = AllSettings();
    m_ui->tblSettings->setRowCount(int(settings.size()));
    for (int row = 0; row < settings.size(); ++row) {
        auto *name = new QTableWidgetItem(NameAndCaption(settings[row].name));
        name->setFlags(Qt::ItemIsEnabled | Qt::ItemIsSelectable);
        m_ui->tblSettings->setItem(row, 0, name);
        auto *value = new QTableWidgetItem;
        if (IsSwitch(settings[row]))
            value->setFlags(Qt::ItemIsEnabled | Qt::ItemIsSelectable | Qt::ItemIsUserCheckable);
        m_ui->tblSettings->setItem(row, 1, value);
    }
    ShowValues(ReadValues(m_station.database));
}

void frmControlPanel::ShowValues(const Values &values)
{
    m_loaded = values;
    for (int row = 0; row < AllSettings().size(); ++row) {
        const SettingInfo &setting = AllSettings()[row];
        const QString value = values[setting.name];
        if (IsSwitch(setting))
            m_ui->tblSettings->item(row, 1)->setCheckState(value == u"1" ? Qt::Checked : Qt::Unchecked);
        else
            m_ui->tblSettings->item(row, 1)->setText(value);
    }
    ShowChangeCount();
}

// Shows only the settings whose names contain the text, and goes to the value of the first
void frmControlPanel::Find(const QString &text)
{
    int found = -1;
    for (int row = 0; row < m_ui->tblSettings->rowCount(); ++row) {
        const bool isFound = m_ui->tblSettings->item(row, 0)->text().contains(text.trimmed(), Qt::CaseInsensitive);
        m_ui->tblSettings->setRowHidden(row, !isFound);
        if (isFound && found < 0)
            found = row;
    }
    if (!text.isEmpty())
        m_ui->tblSettings->setCurrentCell(found, 1);
}

frmControlPanel::Values frmControlPanel::Entered() const
{
    Values values;
    for (int row = 0; row < m_ui->tblSettings->rowCount(); ++row) {
        const SettingInfo &setting = AllSettings()[row];
        const QTableWidgetItem *item = m_ui->tblSettings->item(row, 1);
        values.insert(setting.name,
                      IsSwitch(setting) ? QString::number(item->checkState() == Qt::Checked) : item->text().trimmed());
    }
    return values;
}

void frmControlPanel::ShowChangeCount()
{
    const Values entered = Entered();
    const auto count = std::ranges::count_if(
        AllSettings(), [&](const SettingInfo &setting) { return entered[setting.name] != m_loaded[setting.name]; });
    m_ui->lblChanged->setText(count > 0 ? u"%1 changed"_s.arg(count) : QString());
}

void frmControlPanel::Save()
{
    m_ui->cmdSave->setFocus();    // takes over what was typed in a cell that is still open, as after Alt+S
    RecordEdit<Values> edit{
        .subject = u"SETTINGS"_s, .fields = {}, .loaded = m_loaded, .entered = Entered(), .read = [this] {
            return ReadValues(m_station.database);
        }};
    QHash<QString, QVariant> toStore;
    for (int row = 0; row < AllSettings().size(); ++row) {
        const QString name = AllSettings()[row].name;
        if (edit.entered[name] == m_loaded[name])
            continue;
        edit.fields.append(RowField<Values>(name, name));
        toStore.insert(name, CheckedValue(row, edit.entered[name]));
    }
    if (toStore.isEmpty())
        return Tell(this, u"No setting was changed."_s);
    const auto write = [&](const Values &) {
        for (const SettingInfo &setting : AllSettings()) {
            if (!toStore.contains(setting.name))
                continue;
            StoreSetting(m_station.database, setting, toStore[setting.name]);
            WriteStationLog(m_station, {},
                            (u"SETTING "_s + setting.name + u": "_s + edit.entered[setting.name]).left(200),
                            m_station.user.EmployeeCode);
        }
    };
    SaveRecord(m_station, this, edit, write, [this](const Values &stored) {
        ShowValues(stored);
        m_station.ReloadSettings();
        Tell(this, u"The settings were saved. Each station uses them from its next start."_s);
    });
}

// After a refusal the cursor is back in the value's cell
QVariant frmControlPanel::CheckedValue(int row, const QString &text)
{
    try {
        return ValueToStore(AllSettings()[row], text);
    } catch (const Refused &refused) {
        m_ui->tblSettings->setRowHidden(row, false);
        m_ui->tblSettings->setCurrentCell(row, 1);
        throw RefusedEntry(m_ui->tblSettings, refused.refusal);
    }
}
