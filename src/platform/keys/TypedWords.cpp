#include "TypedWords.h"

#include "Keys.h"
#include "ProgramFilter.h"
#include "TypedName.h"
#include "platform/text/Literals.h"

#include <QAbstractItemView>
#include <QApplication>
#include <QCheckBox>
#include <QComboBox>
#include <QKeyEvent>
#include <QPointer>
#include <QRegularExpression>
#include <QToolTip>

namespace {

constexpr std::chrono::milliseconds pauseOnButton(400);    // a blank after a longer one presses it
constexpr std::chrono::seconds pauseAfterTick(5);

class WordsFilter : public ProgramFilter
{
public:
    bool eventFilter(QObject *receiver, QEvent *event) override
    {
        // A click on a tick box counts as a word typed there, so that the blank after it does not take the tick back
        if (event->type() == QEvent::MouseButtonRelease && qobject_cast<QCheckBox *>(receiver)) {
            m_typedIn = receiver;
            m_typed.KeepOpen(pauseAfterTick);
        }
        // While the nurse types in an open list, a bump against the mouse marks no other entry
        if (event->type() == QEvent::MouseMove && m_typedIn && receiver->parent() == m_typedIn)
            return m_typed.IsOpen();
        if (event->type() != QEvent::KeyPress)
            return false;
        auto &key = *static_cast<QKeyEvent *>(event);
        auto *open = qobject_cast<QAbstractItemView *>(receiver);
        auto *list = qobject_cast<QComboBox *>(open ? open->window()->parentWidget() : receiver);
        const bool takesNoText
            = list ? open || !list->isEditable() : qobject_cast<QAbstractButton *>(receiver) != nullptr;
        if (!takesNoText || IsModifier(key.key()))
            return false;
        if (open && (IsTab(key.key()) || IsEnter(key.key())) && Leave(*list, *open, key))
            return true;
        if (open && key.key() == Qt::Key_Down && !open->selectionModel()->hasSelection())
            open->selectionModel()->clearCurrentIndex();    // else Qt begins with the second entry
        if (list)
            m_typed.NoteKey(key);
        const bool isGoingOn = std::exchange(m_typedIn, {}) == receiver && m_typed.IsOpen();
        const bool isCorrection = list && isGoingOn && key.key() == Qt::Key_Backspace && m_typed.Text().size() > 1;
        const QChar sign = TypedSign(key);
        if (!isCorrection && !sign.isLetterOrNumber() && !(isGoingOn && sign.isPrint()))
            return false;
        if (!isGoingOn) {
            m_typed.End();
            m_former = list ? list->currentIndex() : -1;
        }
        m_typedIn = receiver;
        if (isCorrection)
            m_typed.TakeBackLetter();
        else
            m_typed.Add(sign, list || sign == u' ' ? pauseInName : pauseOnButton);
        return list ? Choose(*list, open) : sign == u' ';
    }

private:
    static bool IsTab(int key) { return key == Qt::Key_Tab || key == Qt::Key_Backtab; }

    // Enter or Tab in an open list takes the marked entry and closes the list; then Tab goes on to the next box. Qt
    // itself does nothing at Tab, and at Enter takes the first entry where none is marked. False leaves the rest to Qt.
    static bool Leave(QComboBox &list, QAbstractItemView &open, QKeyEvent &key)
    {
        const bool isMarked = open.selectionModel()->isSelected(open.currentIndex());
        if (isMarked && IsEnter(key.key())) {
            Q_EMIT open.activated(open.currentIndex());    // for a window that waits for it: Qt does not send it here
            return false;
        }
        if (isMarked) {
            list.setCurrentIndex(open.currentIndex().row());
            Q_EMIT list.activated(list.currentIndex());
        }
        list.hidePopup();
        if (IsTab(key.key()))
            QApplication::sendEvent(&list, &key);
        return true;
    }

    // The entry with exactly the typed name, else the first that begins so, else the only one with a word that begins
    // so; -1 without one
    int FindNamed(const QComboBox &list) const
    {
        for (const auto match : {Qt::MatchFixedString, Qt::MatchStartsWith}) {
            if (const int entry = list.findText(m_typed.Text(), match); entry >= 0)
                return entry;
        }
        const QString word = u"\\b"_s + QRegularExpression::escape(m_typed.Text());
        const auto entries = list.model()->match(list.model()->index(0, list.modelColumn()), Qt::DisplayRole, word, 2,
                                                 Qt::MatchRegularExpression);
        return entries.size() == 1 ? entries.first().row() : -1;
    }

    // Makes the typed entry the current one. Where there is none, the one from before comes back, and the nurse is
    // told. "open" is null for a closed list. False where the key is left to Qt.
    bool Choose(QComboBox &list, QAbstractItemView *open) const
    {
        if (m_typed.IsOneLetter())
            return false;    // with the same letter again and again, Qt goes from entry to entry
        const int named = FindNamed(list);
        QToolTip::showText(list.mapToGlobal(QPoint(0, open ? -2 * list.height() : list.height())),
                           named < 0 ? u"Nothing in this list is named \"%1\""_s.arg(m_typed.Text()) : QString(),
                           &list);
        const int entry = named < 0 ? m_former : named;
        if (open) {
            open->setCurrentIndex(list.model()->index(entry, list.modelColumn()));
        } else if (entry != list.currentIndex()) {
            list.setCurrentIndex(entry);
            Q_EMIT list.activated(entry);
        }
        return true;
    }

    QPointer<const QObject> m_typedIn;    // null once it is gone: a new box may have the same address
    TypedName m_typed;
    int m_former = -1;    // the entry that was current before she typed
};

}

void KeepWordsWhole()
{
    new WordsFilter;    // the application owns it
}
