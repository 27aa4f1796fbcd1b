#include "FlatStyle.h"

#include "Icons.h"
#include "Theme.h"
#include "platform/text/Literals.h"

#include <QAbstractSpinBox>
#include <QCheckBox>
#include <QComboBox>
#include <QGroupBox>
#include <QLabel>
#include <QListView>
#include <QPainter>
#include <QPlainTextEdit>
#include <QRadioButton>
#include <QStyleOption>
#include <QTextEdit>

namespace {

constexpr int controlHeight = 28;
constexpr int rowHeight = 26;
constexpr int buttonPadding = 12;
constexpr int narrowestButton = 76;
constexpr int hueWidth = 6;
constexpr double radius = 4;

bool Has(const QStyleOption &option, QStyle::StateFlag state)
{
    return option.state.testFlag(state);
}

QVariant PropertyOf(const QWidget *widget, const char *name)
{
    return widget ? widget->property(name) : QVariant();
}

bool IsInMenu(const QWidget *button)
{
    return PropertyOf(button, "role").toString() == u"menu";
}

bool HasFeature(const QStyleOption &option, QStyleOptionButton::ButtonFeature feature)
{
    const auto *button = qstyleoption_cast<const QStyleOptionButton *>(&option);
    return button && button->features.testFlag(feature);
}

bool IsFilled(const QStyleOption &option, const QWidget *button)
{
    return Has(option, QStyle::State_Enabled)
        && (HasFeature(option, QStyleOptionButton::DefaultButton) || PropertyOf(button, "main").toBool());
}

bool IsTextBox(const QObject *object)
{
    return qobject_cast<const QPlainTextEdit *>(object) || qobject_cast<const QTextEdit *>(object);
}

// Its own text is markup, with what is stored escaped
bool IsToolTip(const QLabel &label)
{
    return label.inherits("QTipLabel");
}

// The line of a combo or date box, which has painted the box already
bool IsInnerLine(const QWidget *line)
{
    return line
        && (qobject_cast<QComboBox *>(line->parentWidget()) || qobject_cast<QAbstractSpinBox *>(line->parentWidget()));
}

void ShadeIfReadOnly(QObject *textBox)
{
    static_cast<QAbstractScrollArea *>(textBox)->viewport()->setBackgroundRole(
        textBox->property("readOnly").toBool() ? QPalette::Window : QPalette::Base);
}

void DrawBox(QPainter &painter, const QRectF &rect, const QBrush &fill, const QColor &border, double width = 1,
             double corner = radius)
{
    painter.save();
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(QPen(border, width));
    painter.setBrush(fill);
    painter.drawRoundedRect(rect.adjusted(width / 2, width / 2, -width / 2, -width / 2), corner, corner);
    painter.restore();
}

void DrawStroke(QPainter &painter, const QPointF &centre, std::initializer_list<QPointF> points, const QColor &color)
{
    painter.save();
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(QPen(color, 1.7, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
    painter.drawPolyline(QPolygonF(QList<QPointF>(points)).translated(centre));
    painter.restore();
}

void DrawArrow(QPainter &painter, const QStyleOption &option, const QRectF &rect, Qt::ArrowType direction)
{
    const double tip = direction == Qt::DownArrow ? 1.75 : -1.75;
    DrawStroke(painter, rect.center(), {{-3.5, -tip}, {0, tip}, {3.5, -tip}},
               Has(option, QStyle::State_Enabled) ? Color::Muted : Color::Rule);
}

void DrawEntryBox(QPainter &painter, const QStyleOption &option, const QWidget *box)
{
    const bool isOpen = Has(option, QStyle::State_Enabled) && !PropertyOf(box, "readOnly").toBool();
    const QBrush fill = isOpen ? option.palette.base() : Color::Ground;
    if (Has(option, QStyle::State_HasFocus))
        DrawBox(painter, option.rect, fill, Color::Accent, 2);
    else
        DrawBox(painter, option.rect, fill, isOpen ? Color::Border : Color::Rule);
}

void DrawButton(QPainter &painter, const QStyleOption &option, const QWidget *button)
{
    if (!Has(option, QStyle::State_Enabled))
        return DrawBox(painter, option.rect, Qt::NoBrush, Color::Rule);

    const QColor hue = PropertyOf(button, "hue").value<QColor>();
    const bool isFilled = IsFilled(option, button);
    QColor fill = isFilled ? Color::Accent : option.palette.button().color();
    QColor border = isFilled ? fill : hue.isValid() ? hue : IsInMenu(button) ? Color::Rule : Color::Border;
    const bool isDown = Has(option, QStyle::State_Sunken) || Has(option, QStyle::State_On);
    if (isDown || Has(option, QStyle::State_MouseOver)) {
        if (fill == Color::Paper) {
            fill = Tint(Color::Selection, isDown ? 1 : 0.5);
            border = Color::Accent;
        } else {
            fill = fill.darker(isDown ? 120 : 108);
        }
    }
    DrawBox(painter, option.rect, fill, border);
    if (hue.isValid()) {
        painter.save();
        painter.setClipRect(QRect(option.rect.topLeft(), QSize(hueWidth, option.rect.height())));
        DrawBox(painter, option.rect, hue, hue);
        painter.restore();
    }
    if (Has(option, QStyle::State_HasFocus)) {
        DrawBox(painter, option.rect, Qt::NoBrush, Color::Deep, 2);
        DrawBox(painter, option.rect.adjusted(2, 2, -2, -2), Qt::NoBrush, Color::Paper, 1, radius - 1.5);
    }
}

void DrawTick(QPainter &painter, const QStyleOption &option, bool isRound)
{
    const double side = qMin(option.rect.width(), option.rect.height());
    QRectF box(0, 0, side, side);
    box.moveCenter(QRectF(option.rect).center());
    const double corner = isRound ? side / 2 : 3;
    const bool isEnabled = Has(option, QStyle::State_Enabled);
    if (Has(option, QStyle::State_Off))
        return DrawBox(painter, box, isEnabled ? Color::Paper : Color::Ground, isEnabled ? Color::Faint : Color::Rule,
                       1, corner);

    const QColor fill = isEnabled ? Color::Accent : Color::Muted;
    DrawBox(painter, box, fill, fill, 1, corner);
    if (isRound)
        DrawBox(painter, box.adjusted(5, 5, -5, -5), Color::Paper, Color::Paper, 1, corner);
    else if (Has(option, QStyle::State_NoChange))
        DrawStroke(painter, box.center(), {{-3.5, 0}, {3.5, 0}}, Color::Paper);
    else
        DrawStroke(painter, box.center(), {{-3.8, 0.2}, {-1.2, 2.8}, {3.8, -2.8}}, Color::Paper);
}

// Around the words of a tick box or option, or around the whole where it has none. Other controls show the focus in
// their own shape.
void DrawFocusOfOption(QPainter &painter, const QStyleOption &option, const QWidget *widget)
{
    if (!qobject_cast<const QCheckBox *>(widget) && !qobject_cast<const QRadioButton *>(widget))
        return;
    const bool hasWords = !PropertyOf(widget, "text").toString().isEmpty();
    DrawBox(painter, hasWords ? option.rect : widget->rect(), Qt::NoBrush, Color::Accent);
}

}

FlatStyle::FlatStyle() : QProxyStyle(u"Fusion"_s) { }

void FlatStyle::polish(QWidget *widget)
{
    QProxyStyle::polish(widget);
    if (IsTextBox(widget)) {
        ShadeIfReadOnly(widget);
        widget->installEventFilter(this);
    }
    // A stored name in angle brackets would vanish, and an address with a picture would be opened
    if (auto *label = qobject_cast<QLabel *>(widget);
        label && label->textFormat() == Qt::AutoText && !IsToolTip(*label))
        label->setTextFormat(Qt::PlainText);
}

bool FlatStyle::eventFilter(QObject *object, QEvent *event)
{
    if (event->type() == QEvent::ReadOnlyChange && IsTextBox(object)) {
        ShadeIfReadOnly(object);
        static_cast<QWidget *>(object)->update();
    }
    return QProxyStyle::eventFilter(object, event);
}

void FlatStyle::drawPrimitive(PrimitiveElement element, const QStyleOption *option, QPainter *painter,
                              const QWidget *widget) const
{
    switch (element) {
    case PE_PanelButtonCommand:
    case PE_PanelButtonTool:
        return DrawButton(*painter, *option, widget);
    case PE_PanelLineEdit:
        return IsInnerLine(widget) ? void() : DrawEntryBox(*painter, *option, widget);
    case PE_Frame:
        return IsTextBox(widget) ? DrawEntryBox(*painter, *option, widget)
                                 : DrawBox(*painter, option->rect, Qt::NoBrush, Color::Border, 1, 0);
    case PE_IndicatorCheckBox:
    case PE_IndicatorItemViewItemCheck:
    case PE_IndicatorRadioButton:
        return DrawTick(*painter, *option, element == PE_IndicatorRadioButton);
    case PE_FrameFocusRect:
        return DrawFocusOfOption(*painter, *option, widget);
    default:
        QProxyStyle::drawPrimitive(element, option, painter, widget);
    }
}

void FlatStyle::drawControl(ControlElement element, const QStyleOption *option, QPainter *painter,
                            const QWidget *widget) const
{
    const bool isFlat = HasFeature(*option, QStyleOptionButton::Flat);
    if (element == CE_PushButton && isFlat && Has(*option, State_HasFocus))
        DrawBox(*painter, option->rect, Color::Selection, Color::Accent);

    const auto *button = qstyleoption_cast<const QStyleOptionButton *>(option);
    if (element != CE_PushButtonLabel || !button || !button->icon.isNull())
        return QProxyStyle::drawControl(element, option, painter, widget);

    QColor letters = IsFilled(*option, widget) ? Color::Paper : option->palette.buttonText().color();
    if (!Has(*option, State_Enabled))
        letters = Color::Faint;
    else if (isFlat)
        letters = Has(*option, State_MouseOver) ? Color::Accent : Color::Muted;
    const bool isLeft = IsInMenu(widget);
    const int indent = isLeft ? buttonPadding - 1 : PropertyOf(widget, "hue").isValid() ? hueWidth - 1 : 0;
    painter->save();
    painter->setPen(letters);
    painter->drawText(option->rect.adjusted(indent, 0, 0, 0),
                      int(Qt::AlignVCenter | (isLeft ? Qt::AlignLeft : Qt::AlignHCenter)) | Qt::TextShowMnemonic,
                      button->text);
    painter->restore();
}

void FlatStyle::drawComplexControl(ComplexControl control, const QStyleOptionComplex *option, QPainter *painter,
                                   const QWidget *widget) const
{
    if (control != CC_ComboBox && control != CC_SpinBox)
        return QProxyStyle::drawComplexControl(control, option, painter, widget);

    DrawEntryBox(*painter, *option, widget);
    const auto *spin = qstyleoption_cast<const QStyleOptionSpinBox *>(option);
    if (!spin) {
        DrawArrow(*painter, *option, subControlRect(control, option, SC_ComboBoxArrow, widget), Qt::DownArrow);
    } else if (spin->buttonSymbols != QAbstractSpinBox::NoButtons) {
        DrawArrow(*painter, *option, subControlRect(control, option, SC_SpinBoxUp, widget), Qt::UpArrow);
        DrawArrow(*painter, *option, subControlRect(control, option, SC_SpinBoxDown, widget), Qt::DownArrow);
    }
}

QSize FlatStyle::sizeFromContents(ContentsType type, const QStyleOption *option, const QSize &contents,
                                  const QWidget *widget) const
{
    const QSize usual = QProxyStyle::sizeFromContents(type, option, contents, widget);
    switch (type) {
    case CT_PushButton:
        if (HasFeature(*option, QStyleOptionButton::Flat))
            return contents + QSize(4, 8);
        if (PropertyOf(widget, "hue").isValid())
            return {contents.width() + 2 * buttonPadding + hueWidth, controlHeight + 2};
        return (contents + QSize(2 * buttonPadding, 8))
            .expandedTo(IsInMenu(widget) ? QSize(0, rowHeight) : QSize(narrowestButton, controlHeight + 2));
    case CT_ItemViewItem:    // also the choices of a combo box
        return qobject_cast<const QListView *>(widget) ? usual.expandedTo({0, rowHeight}) : usual;
    case CT_ToolButton:
        return usual.expandedTo({controlHeight, controlHeight});
    case CT_LineEdit:
    case CT_ComboBox:
    case CT_SpinBox:
        return {usual.width() + 8, qMax(usual.height(), controlHeight)};
    case CT_CheckBox:
    case CT_RadioButton:
        return usual + QSize(6, 2);
    default:
        return usual;
    }
}

QRect FlatStyle::subElementRect(SubElement element, const QStyleOption *option, const QWidget *widget) const
{
    const QRect usual = QProxyStyle::subElementRect(element, option, widget);
    switch (element) {
    case SE_LineEditContents:
        return IsInnerLine(widget) ? usual.adjusted(2, 0, 0, 0) : usual.adjusted(4, 0, -4, 0);
    case SE_CheckBoxIndicator:    // the style sheet asks for it to see where a click ticks the box, and not to draw it
        return subElementRect(SE_CheckBoxClickRect, option, widget);
    case SE_CheckBoxClickRect:
    case SE_RadioButtonClickRect:    // a click right beside it shows the focus, too
        return usual.adjusted(-8, -8, 8, 8) & option->rect;
    default:
        return usual;
    }
}

int FlatStyle::pixelMetric(PixelMetric metric, const QStyleOption *option, const QWidget *widget) const
{
    switch (metric) {
    case PM_DefaultFrameWidth:
        return IsTextBox(widget) ? 3 : QProxyStyle::pixelMetric(metric, option, widget);
    case PM_LayoutLeftMargin:    // a group has no box, so what is in it stands in line with its title
    case PM_LayoutRightMargin:
        return qobject_cast<const QGroupBox *>(widget) ? 0 : QProxyStyle::pixelMetric(metric, option, widget);
    case PM_IndicatorWidth:
    case PM_IndicatorHeight:
    case PM_ExclusiveIndicatorWidth:
    case PM_ExclusiveIndicatorHeight:
        return 16;
    case PM_MessageBoxIconSize:
        return 32;
    default:
        return QProxyStyle::pixelMetric(metric, option, widget);
    }
}

int FlatStyle::styleHint(StyleHint hint, const QStyleOption *option, const QWidget *widget,
                         QStyleHintReturn *data) const
{
    switch (hint) {
    case SH_DialogButtonBox_ButtonsHaveIcons:
    case SH_EtchDisabledText:
    case SH_ComboBox_Popup:                // the list drops below the box
    case SH_TabBar_AllowWheelScrolling:    // leaving a tab can drop what was typed on it
        return false;
    default:
        return QProxyStyle::styleHint(hint, option, widget, data);
    }
}

QIcon FlatStyle::standardIcon(StandardPixmap icon, const QStyleOption *option, const QWidget *widget) const
{
    switch (icon) {
    case SP_ArrowLeft:    // the calendar's months
        return RoundIcon(u'‹', Color::Accent);
    case SP_ArrowRight:
        return RoundIcon(u'›', Color::Accent);
    case SP_MessageBoxInformation:
        return RoundIcon(u'i', Color::Accent);
    case SP_MessageBoxQuestion:
        return RoundIcon(u'?', Color::Accent);
    case SP_MessageBoxWarning:
        return RoundIcon(u'!', Color::Warning.lighter(120));
    case SP_MessageBoxCritical:
        return RoundIcon(u'!', Color::Danger);
    default:
        return QProxyStyle::standardIcon(icon, option, widget);
    }
}
