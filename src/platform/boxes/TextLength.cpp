#include "TextLength.h"

#include "platform/keys/ProgramFilter.h"
#include "platform/text/Literals.h"

#include <QLineEdit>
#include <QTimer>
#include <QToolTip>
#include <QValidator>

namespace {

constexpr int unlimited = 32767;    // the length that Qt gives a box

// In place of the box's own limit, which cuts a text without a word
class LengthValidator : public QValidator
{
public:
    explicit LengthValidator(QLineEdit *box)
        : QValidator(box), m_box(box), m_ofTheBox(box->validator()), m_length(box->maxLength()), m_room(m_length)
    {
        connect(box, &QLineEdit::textChanged, this, [this](const QString &text) {
            if (!m_box->isModified())
                m_room = qMax(m_length, int(text.size()));
        });
        connect(box, &QLineEdit::inputRejected, this, [this] {
            if (m_isFull)
                TellFull(*m_box, m_box->mapToGlobal(m_box->rect().bottomLeft()), m_length);
        });
    }

    State validate(QString &text, int &cursor) const override
    {
        const State ofTheBox = m_ofTheBox ? m_ofTheBox->validate(text, cursor) : Acceptable;
        m_isFull = m_box->isModified() && text.size() > m_room;    // what a window shows is never too long
        return m_isFull ? Invalid : ofTheBox;
    }

private:
    QLineEdit *const m_box;
    const QValidator *const m_ofTheBox;
    const int m_length;
    int m_room;    // m_length, or that of a stored text which is longer
    mutable bool m_isFull = false;
};

class LineLimiter : public ProgramFilter
{
public:
    bool eventFilter(QObject *object, QEvent *event) override
    {
        auto *box = event->type() == QEvent::Polish ? qobject_cast<QLineEdit *>(object) : nullptr;
        if (box)
            WatchLength(*box);
        return false;
    }
};

}

void WatchLengths()
{
    new LineLimiter;    // the application owns it
}

void WatchLength(QLineEdit &box)
{
    if (box.maxLength() == unlimited)
        return;
    const int cursor = box.cursorPosition(), selected = int(box.selectionLength());
    box.setValidator(new LengthValidator(&box));
    box.setMaxLength(unlimited);    // which loses the cursor and the selection
    if (selected > 0)
        box.setSelection(cursor - selected, selected);
    else
        box.setCursorPosition(cursor);
}

void TellFull(QWidget &box, const QPoint &place, int length)
{
    const QString text = u"No room for more: this box takes %1 characters."_s.arg(length);
    QToolTip::showText(place, text, &box);
    // A paste from the box's menu comes while the menu closes, which takes the tip away
    QTimer::singleShot(100, &box, [place, text, &box] { QToolTip::showText(place, text, &box); });
}
