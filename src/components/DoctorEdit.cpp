#include "DoctorEdit.h"

#include "CodeSearch.h"
#include "data/Errors.h"
#include "platform/boxes/Edits.h"
#include "platform/keys/Keys.h"
#include "platform/messages/Messages.h"

#include <QApplication>
#include <QHBoxLayout>
#include <QKeyEvent>
#include <QLineEdit>
#include <QTimer>
#include <QToolButton>

namespace {

const QString unlisted = u"0"_s;

// Not an UpperEdit, which would also change the names and codes that come from the hospital
void Capitalize(QLineEdit &box)
{
    const int cursor = box.cursorPosition();
    box.setText(box.text().toUpper());
    box.setCursorPosition(cursor);
}

}

DoctorEdit::DoctorEdit(QWidget *parent)
    : QWidget(parent), m_code(new QLineEdit(this)), m_name(new QLineEdit(this)), m_search(new QToolButton(this))
{
    auto *layout = new QHBoxLayout(this);
    layout->setContentsMargins(0, 0, 0, 0);
    layout->addWidget(m_code);
    layout->addWidget(m_search);
    layout->addWidget(m_name, 1);
    setFocusProxy(m_code);
    setFocusPolicy(Qt::StrongFocus);    // so that a window's tab order can name it
    m_code->setObjectName(u"txtCode"_s);
    m_code->setFixedWidth(fontMetrics().horizontalAdvance(u'0') * 13);
    m_name->setObjectName(u"txtName"_s);
    m_name->setMinimumWidth(fontMetrics().horizontalAdvance(u'0') * 28);
    m_search->setObjectName(u"cmdSearch"_s);
    m_search->setText(u"..."_s);
    m_search->setToolTip(u"Search the list of doctors"_s);
    m_search->setFocusPolicy(Qt::NoFocus);    // a few letters and Enter do the same

    for (QLineEdit *box : {m_code, m_name}) {
        box->installEventFilter(this);
        connect(box, &QLineEdit::textEdited, this, [this, box] {
            if (m_rules.upperCases)
                Capitalize(*box);
            if (box == m_code)
                m_name->clear();
            else if (!IsUnlisted())
                m_code->clear();
            OpenOrLockName();
            Q_EMIT Changed();
        });
    }
    connect(m_search, &QToolButton::clicked, this, [this] {
        Attempt([this] {
            const bool needsNoList = HasDoctor() || IsUnlisted() || ExactDoctor(*m_station, Key());
            return Search(needsNoList ? QString() : Key());
        });
    });
}

void DoctorEdit::SetUp(Station &station, const Rules &rules)
{
    m_station = &station;
    m_rules = rules;
    if (rules.takesUnlisted)
        m_name->setPlaceholderText(u"Code 0 for a doctor who is not in the list"_s);
    setFocusProxy(rules.searchesByName ? m_name : m_code);
    if (rules.searchesByName)
        m_code->setFocusPolicy(Qt::ClickFocus);    // Tab goes straight to the name, and Shift+Tab back past the code
    OpenOrLockName();
}

Doctor DoctorEdit::Value() const
{
    return {m_code->text().trimmed(), m_name->text().trimmed()};
}

void DoctorEdit::SetValue(const Doctor &doctor)
{
    const bool isOther = doctor.Code != Value().Code || Value().CompleteName.isEmpty();
    m_found = doctor;
    m_code->setText(doctor.Code);
    m_name->setText(doctor.CompleteName);
    m_name->setCursorPosition(0);
    if (m_code->hasFocus())
        m_code->selectAll();
    OpenOrLockName();
    if (isOther)
        Q_EMIT Changed();
}

bool DoctorEdit::Propose(const QString &code)
{
    const auto doctor = ExactDoctor(*m_station, code);
    SetValue(doctor.value_or(Doctor{code, {}}));
    return doctor.has_value();
}

std::optional<Doctor> DoctorEdit::LookUp()
{
    if (!HasDoctor() && !IsEmpty()) {
        if (const auto doctor = ExactDoctor(*m_station, Key()))
            SetValue(*doctor);
        else if (HasDoctorsBeginning(*m_station, Key()) && !Resolve())
            return std::nullopt;
    }
    return Value().CompleteName.isEmpty() ? Doctor() : Value();
}

void DoctorEdit::SetReadOnly(bool on)
{
    m_code->setReadOnly(on);
    m_search->setEnabled(!on);
    OpenOrLockName();
}

void DoctorEdit::OpenOrLockName()
{
    const bool isOpen = !m_code->isReadOnly() && (m_rules.searchesByName || IsUnlisted());
    m_name->setReadOnly(!isOpen);
    m_name->setFocusPolicy(isOpen ? Qt::StrongFocus : Qt::NoFocus);
    m_name->setProperty("isEntry", isOpen);    // a locked one only follows the code
    if (isOpen)
        setTabOrder(m_code, m_name);
}

bool DoctorEdit::IsEmpty() const
{
    return Key().isEmpty();
}

bool DoctorEdit::IsUnlisted() const
{
    return m_rules.takesUnlisted && Value().Code == unlisted;
}

bool DoctorEdit::HasDoctor() const
{
    return !Value().Code.isEmpty() && !Value().CompleteName.isEmpty();
}

QString DoctorEdit::Key() const
{
    return Value().Code.isEmpty() ? Value().CompleteName : Value().Code;
}

bool DoctorEdit::Search(const QString &key)
{
    const DoctorName form = m_rules.showsMiddleName ? DoctorName::WithMiddleName : DoctorName::Short;
    const auto doctor = FindDoctor(*m_station, window(), key, form);
    if (doctor)
        SetValue(*doctor);
    else if (m_rules.isChecked && !key.isEmpty())
        Tell(window(), m_rules.unknownCode);
    return doctor.has_value();
}

bool DoctorEdit::Resolve()
{
    if (IsEmpty() || HasDoctor())
        return true;
    if (IsUnlisted()) {
        Tell(window(), m_rules.missingName, Icon::Warning);
        m_name->setFocus();
        return false;
    }
    if (Search(Key()))
        return true;
    QLineEdit *typed = Value().Code.isEmpty() ? m_name : m_code;
    typed->setFocus();
    typed->selectAll();
    return false;
}

// True when the box has dealt with the key. The Enter that finds a doctor only moves on, so that the nurse sees whom it
// found before another Enter presses the window's button.
bool DoctorEdit::HandleKey(int key)
{
    // After a code, Enter and Tab leave both boxes at once: what she types next must not become the doctor's name
    const bool isCode = !Value().Code.isEmpty() && !IsUnlisted();
    if (m_rules.searchesByName && isCode && (IsEnter(key) || key == Qt::Key_Tab))
        m_name->setFocus();
    if (HasDoctor() || m_code->isReadOnly())
        return false;
    if (key == Qt::Key_Escape && !m_found.Code.isEmpty() && !m_found.CompleteName.isEmpty()) {
        SetValue(m_found);
        return true;
    }
    if (IsEnter(key) && IsUnlisted() && focusWidget() == m_code) {
        m_name->setFocus();
        return true;
    }
    if (IsEnter(key) && !IsEmpty()) {
        if (Attempt([this] { return Resolve(); }))
            focusNextChild();
        return true;
    }
    const bool staysInside = IsUnlisted() && (key == Qt::Key_Tab) == (focusWidget() == m_code);
    const bool leaves = (key == Qt::Key_Tab || key == Qt::Key_Backtab) && !staysInside;
    return leaves && m_rules.isChecked && !Attempt([this] { return Resolve(); });
}

// A click out of the box looks up what was typed. One on a button does not: Cancel asks nothing, and a save calls
// Resolve itself.
void DoctorEdit::ResolveAfterClick()
{
    QWidget *clicked = QApplication::focusWidget();
    if (clicked && clicked->window() == window() && !isAncestorOf(clicked) && !clicked->inherits("QPushButton"))
        Attempt([this] { return Resolve(); });
}

bool DoctorEdit::eventFilter(QObject *box, QEvent *event)
{
    QLineEdit &line = box == m_code ? *m_code : *m_name;
    const QString &found = box == m_code ? m_found.Code : m_found.CompleteName;
    if (!line.text().isEmpty() && line.text() == found && MarkAllAtClick(line, *event))
        return true;
    if (event->type() == QEvent::KeyPress)
        return HandleKey(static_cast<QKeyEvent *>(event)->key());
    if (event->type() == QEvent::FocusOut && m_rules.isChecked
        && static_cast<QFocusEvent *>(event)->reason() == Qt::MouseFocusReason)
        QTimer::singleShot(0, this, &DoctorEdit::ResolveAfterClick);
    return false;
}

bool DoctorEdit::Attempt(const std::function<bool()> &action)
{
    try {
        return action();
    } catch (const std::exception &error) {
        ReportError(*m_station, window(), error);
        return false;
    }
}
