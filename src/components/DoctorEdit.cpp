#include "DoctorEdit.h"

#include "platform/Edits.h"

#include <QHBoxLayout>
#include <QKeyEvent>
#include <QLabel>
#include <QToolButton>

namespace {

// Enter belongs to the search while there is something to look up, and otherwise moves on as everywhere
class CodeEdit : public UpperEdit
{
public:
    using UpperEdit::UpperEdit;
    std::function<bool()> enter;

protected:
    void keyPressEvent(QKeyEvent *event) override
    {
        const bool isEnter = event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter;
        if (!isEnter || !enter())
            UpperEdit::keyPressEvent(event);
    }
};

}

DoctorEdit::DoctorEdit(QWidget *parent)
    : QWidget(parent), m_code(new CodeEdit(this)), m_name(new QLabel(this)), m_search(new QToolButton(this))
{
    auto *layout = new QHBoxLayout(this);
    layout->setContentsMargins(0, 0, 0, 0);
    layout->addWidget(m_code);
    layout->addWidget(m_search);
    layout->addWidget(m_name, 1);
    setFocusProxy(m_code);
    m_code->setObjectName(u"txtCode"_s);
    m_code->setMaxLength(6);
    m_code->setFixedWidth(80);
    m_search->setObjectName(u"cmdSearch"_s);
    static_cast<QToolButton *>(m_search)->setText(u"..."_s);

    static_cast<CodeEdit *>(m_code)->enter = [this] {
        const bool isOpen = !m_code->text().isEmpty() && m_name->text().isEmpty() && !m_code->isReadOnly();
        if (isOpen)
            Q_EMIT SearchWanted(m_code->text());
        return isOpen;
    };
    connect(m_code, &QLineEdit::textEdited, this, [this] {
        m_name->clear();
        Q_EMIT Changed();
    });
    connect(static_cast<QToolButton *>(m_search), &QToolButton::clicked, this,
            [this] { Q_EMIT SearchWanted(m_name->text().isEmpty() ? m_code->text() : QString()); });
}

Doctor DoctorEdit::Value() const
{
    return {m_code->text().trimmed(), m_name->text()};
}

void DoctorEdit::SetValue(const Doctor &doctor)
{
    m_code->setMaxLength(qMax(m_code->maxLength(), int(doctor.Code.size())));    // a stored code is never cut
    m_code->setText(doctor.Code);
    m_name->setText(doctor.CompleteName);
    Q_EMIT Changed();
}

void DoctorEdit::SetReadOnly(bool on)
{
    m_code->setReadOnly(on);
    m_search->setEnabled(!on);
}
