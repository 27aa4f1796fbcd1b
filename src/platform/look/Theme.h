#pragma once

#include <QColor>

class QApplication;
class QWidget;

// The one look of the program: calm, few colours, so that those with a meaning are seen.
void ApplyTheme(QApplication &application);

namespace Color {
constexpr QColor Text(0x1F, 0x2A, 0x33);
constexpr QColor Muted(0x56, 0x64, 0x6F);    // captions and notes
constexpr QColor Faint(0x93, 0x9E, 0xA6);    // what cannot be used now
constexpr QColor Paper(0xFF, 0xFF, 0xFF);
constexpr QColor Ground(0xF3, 0xF6, 0xF8);    // behind windows, and in what can only be read
constexpr QColor Border(0xA4, 0xB1, 0xBA);    // of a control
constexpr QColor Rule(0xD9, 0xE0, 0xE4);      // between things
constexpr QColor Accent(0x1F, 0x6F, 0x8B);
constexpr QColor Deep(0x0B, 0x2B, 0x3A);
constexpr QColor Selection(0xD6, 0xEA, 0xF3);
constexpr QColor RowRule(0xE9, 0xEE, 0xF1);         // between the rows of a list
constexpr QColor UnfocusedRow(0xED, 0xF1, 0xF4);    // the current row of a list that does not have the keys
constexpr QColor Warning(0x9A, 0x56, 0x00);
constexpr QColor Danger(0xB3, 0x26, 0x1E);

// Behind lists and boxes that a nurse knows by their colour
constexpr QColor Catalogue(0xC0, 0xFF, 0xD0);
constexpr QColor SecondRow(0xEC, 0xF5, 0xFF);    // paler than the current one
constexpr QColor Notice(0xFF, 0xFF, 0xC0);
}

// What a widget is there for decides how it looks. A .ui says the same with the dynamic property "role" and the
// name in small letters: <property name="role" stdset="0"><string>caption</string></property>
enum class Role {
    Plain,
    Title,      // of a window
    Heading,    // of a part of it; a flat button may be one
    Caption,    // names the value beside it
    Value,
    Note,       // a hint that may be overlooked
    Warning,    // must not be overlooked
    Danger,     // a refusal, or what can harm the patient
    Card,       // a QFrame: white, with a thin border
    Rule,       // a QFrame: a thin line between two parts
    Menu,       // a button in a column of many
};
void SetRole(QWidget *widget, Role role);

// A label as a sign in a colour that has a meaning, with letters that can be read on it
void ShowAsSign(QWidget *label, const QColor &color);

// Behind the text of an entry box
void SetBoxColor(QWidget *box, const QColor &color);

// Behind the rows of a list
void SetListColor(QWidget *list, const QColor &color);

// That share of the colour, from 0 to 1, on white
QColor Tint(const QColor &color, double share);

// Black or white, whichever can be read on the colour
QColor LetterColor(const QColor &background);
