#include "Theme.h"

#include "FlatStyle.h"
#include "Icons.h"
#include "platform/text/Literals.h"

#include <QApplication>
#include <QPalette>
#include <QWidget>

namespace {

// Buttons and entry boxes are not in here but in FlatStyle: a rule for them would override their palette, through
// which they blink, and would not follow them when they become read-only.
constexpr QStringView sheet = uR"(
    [role="title"], #lblTitle { font-size: 15pt; font-weight: 600; }
    [role="heading"], [role="value"], [role="warning"], [role="danger"] { font-weight: 600; }
    QLabel[role="heading"], QLabel[role="caption"], QLabel[role="note"] { color: @Muted; }
    [role="note"] { font-size: 9pt; }
    [role="warning"] { color: @Warning; }
    [role="danger"] { color: @Danger; }
    QFrame[role="card"] { background: @Paper; border: 1px solid @Rule; border-radius: 6px; }
    QFrame[role="rule"] { background: @Rule; min-height: 1px; max-height: 1px; }

    PatientHeader #txtPatient { font-size: 19pt; font-weight: 600; }
    PatientHeader #txtRoom, PatientHeader #txtAge, PatientHeader #txtSex { font-size: 17pt; font-weight: 600; }
    PatientStrip { background: @Selection; border: none; border-left: 4px solid @Accent; }
    PatientStrip QLabel { color: @Deep; }
    PatientStrip #lblStripName { font-size: 12pt; font-weight: 600; }
    Banner, frmStandBy { background: @Accent; }
    Banner QLabel { color: @Paper; }
    Banner #lblProgram { font-size: 22pt; font-weight: 600; }

    QGroupBox { border: none; border-top: 1px solid @Rule; margin-top: 22px; font-weight: 600; }
    QGroupBox::title { subcontrol-origin: margin; left: 0; top: 2px; color: @Muted; }
    QScrollArea, QScrollArea > .QWidget, QScrollArea > .QWidget > .QWidget { border: none; background: transparent; }
    QSplitter::handle { background: transparent; }

    QTabWidget::pane { background: @Paper; border: 1px solid @Rule; border-radius: 6px; }
    QTabWidget QTabWidget::pane { border: none; border-top: 1px solid @Rule; border-radius: 0; }
    QTabBar { qproperty-drawBase: 0; }
    QTabBar::tab { border: none; border-bottom: 3px solid transparent; padding: 7px 11px 5px; color: @Muted;
                   border-top-left-radius: 5px; border-top-right-radius: 5px; }
    QTabBar::tab:hover { color: @Deep; border-bottom-color: @Rule; }
    QTabBar::tab:selected { color: @Deep; border-bottom-color: @Accent; }
    QTabBar::tab:focus { background: @Selection; }
    QTabBar::tab:disabled { color: @Faint; }

    QTableView { background: @Paper; border: 1px solid @Rule; outline: none; }
    QTableView:focus { border-color: @Accent; }
    ListGrid { alternate-background-color: @SecondRow; }
    QTableWidget::item { border-bottom: 1px solid @RowRule; padding: 0 4px; color: @Text; }
    QTableWidget::item:selected { background: @UnfocusedRow; }
    QTableWidget::item:focus { background: @Selection; }
    EntryGrid #txtEntry { border: 2px solid @Accent; padding: 0 2px; }
    EntryGrid #txtEntry:!focus { border: 1px solid @Border; padding: 1px 3px; }
    EntryGrid #txtEntry:disabled { border-color: @Rule; background: @Ground; }
    QHeaderView { background: @Ground; font-size: 9pt; font-weight: 600; }
    QHeaderView::section { background: @Ground; color: @Muted; border: none; border-bottom: 1px solid @Rule;
                           padding: 5px 6px; }
    QCalendarWidget { min-width: 290px; min-height: 220px; }
    QCalendarWidget QHeaderView::section { padding: 0; }
    QCalendarWidget QToolButton::menu-indicator { image: none; }
    QAbstractScrollArea::corner { border: none; background: transparent; }

    QScrollBar { background: transparent; }
    QScrollBar:vertical { width: 12px; }
    QScrollBar:horizontal { height: 12px; }
    QScrollBar::handle { background: #BAC5CC; border-radius: 4px; margin: 2px; }
    QScrollBar::handle:vertical { min-height: 28px; }
    QScrollBar::handle:horizontal { min-width: 28px; }
    QScrollBar::handle:hover { background: @Faint; }
    QScrollBar::add-line, QScrollBar::sub-line { width: 0; height: 0; }
    QScrollBar::add-page, QScrollBar::sub-page { background: none; }

    QMenuBar { background: @Ground; }
    QMenuBar::item { padding: 4px 10px; }
    QMenuBar::item:selected { background: @Selection; }
    QMenu { background: @Paper; border: 1px solid @Border; padding: 4px; }
    QMenu::item { padding: 3px 24px; }
    QMenu::item:selected { background: @Selection; color: @Deep; }
    QMenu::item:disabled { color: @Faint; }
    QMenu::separator { height: 1px; background: @Rule; margin: 4px 0; }
    QStatusBar::item { border: none; }
    QStatusBar QLabel { color: @Muted; padding-left: 4px; }
    QMessageBox { background: @Paper; }
    QToolTip { background: @Deep; color: @Paper; border: none; padding: 4px 6px; }
)";

QString StyleSheet()
{
    const std::pair<QString, QColor> colors[] = {
        {u"@Text"_s, Color::Text},           {u"@Muted"_s, Color::Muted},     {u"@Faint"_s, Color::Faint},
        {u"@Paper"_s, Color::Paper},         {u"@Ground"_s, Color::Ground},   {u"@Border"_s, Color::Border},
        {u"@Rule"_s, Color::Rule},           {u"@Accent"_s, Color::Accent},   {u"@Deep"_s, Color::Deep},
        {u"@Warning"_s, Color::Warning},     {u"@Danger"_s, Color::Danger},   {u"@Selection"_s, Color::Selection},
        {u"@SecondRow"_s, Color::SecondRow}, {u"@RowRule"_s, Color::RowRule}, {u"@UnfocusedRow"_s, Color::UnfocusedRow},
    };
    QString text = sheet.toString();
    for (const auto &[name, color] : colors)
        text.replace(name, color.name());
    return text;
}

QPalette Palette()
{
    QPalette palette(Color::Paper, Color::Ground);
    for (const auto letters : {QPalette::WindowText, QPalette::Text, QPalette::ButtonText}) {
        palette.setColor(letters, Color::Text);
        palette.setColor(QPalette::Disabled, letters, Color::Muted);    // a locked form is still there to be read
    }
    palette.setColor(QPalette::Base, Color::Paper);
    palette.setColor(QPalette::Disabled, QPalette::Base, Color::Ground);
    palette.setColor(QPalette::AlternateBase, Color::Paper);
    palette.setColor(QPalette::PlaceholderText, QColor(0x6B, 0x78, 0x82));
    palette.setColor(QPalette::Highlight, Color::Accent);
    palette.setColor(QPalette::HighlightedText, Color::Paper);
    palette.setColor(QPalette::Link, Color::Accent);
    return palette;
}

QString NameOf(Role role)
{
    switch (role) {
    case Role::Plain:
        break;
    case Role::Title:
        return u"title"_s;
    case Role::Heading:
        return u"heading"_s;
    case Role::Caption:
        return u"caption"_s;
    case Role::Value:
        return u"value"_s;
    case Role::Note:
        return u"note"_s;
    case Role::Warning:
        return u"warning"_s;
    case Role::Danger:
        return u"danger"_s;
    case Role::Card:
        return u"card"_s;
    case Role::Rule:
        return u"rule"_s;
    case Role::Menu:
        return u"menu"_s;
    }
    return {};
}

// The style sheet looks at a property only once, and in a splitter that is before a .ui has given the role
class RoleWatcher : public QObject
{
public:
    using QObject::QObject;

    bool eventFilter(QObject *object, QEvent *event) override
    {
        if (event->type() != QEvent::DynamicPropertyChange
            || static_cast<QDynamicPropertyChangeEvent *>(event)->propertyName() != "role")
            return false;
        if (auto *widget = qobject_cast<QWidget *>(object); widget && widget->testAttribute(Qt::WA_WState_Polished)) {
            widget->style()->unpolish(widget);
            widget->style()->polish(widget);
        }
        return false;
    }
};

}

void ApplyTheme(QApplication &application)
{
    application.setStyle(new FlatStyle);
    application.setPalette(Palette());
    application.setFont(QFont(u"Inter"_s, 10));
    application.setStyleSheet(StyleSheet());
    application.setWindowIcon(ProgramIcon());
    application.installEventFilter(new RoleWatcher(&application));
}

void SetRole(QWidget *widget, Role role)
{
    widget->setProperty("role", NameOf(role));
}

void ShowAsSign(QWidget *label, const QColor &color)
{
    label->setStyleSheet(
        u"QLabel { background: %1; color: %2; border: 1px solid %3; border-radius: 5px; padding: 4px; "
        "font-weight: 600; }"_s.arg(color.name(), LetterColor(color).name(), color.darker(118).name()));
}

void SetBoxColor(QWidget *box, const QColor &color)
{
    QPalette colors = box->palette();
    colors.setColor(QPalette::Base, color);
    box->setPalette(colors);
}

void SetListColor(QWidget *list, const QColor &color)
{
    list->setStyleSheet(u"QTableView { background: %1; }"_s.arg(color.name()));
}

QColor Tint(const QColor &color, double share)
{
    const auto mix = [share](int part) { return qRound(255 - (255 - part) * share); };
    return {mix(color.red()), mix(color.green()), mix(color.blue())};
}

QColor LetterColor(const QColor &background)
{
    return qGray(background.rgb()) < 128 ? Qt::white : Qt::black;
}
