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

// In a drop-down list the entry is current that she types, blanks included: that of the name, else the first that
// begins so, else the only one with such a word. Where there is none, the former one is back, and she is told. From an
// open one Tab takes the marked entry along. Words that reach a button or a tick box press nothing with their blanks.
class WordsFilter : public ProgramFilter
{
public:
    bool eventFilter(QObject *receiver, QEvent *event) override
    {
        if (event->type() == QEvent::MouseButtonRelease && qobject_cast<QCheckBox *>(receiver)) {
            m_typedIn = receiver;    // the blank with which she goes on in her text does not take the tick back
            m_typed.Wait(std::chrono::seconds(5));
        }
        // A mouse that is pushed between the name and its Enter marks no other entry of an open list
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
            m_typed.Hear(key);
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
            m_typed.Add(sign, list || sign == u' ' ? pauseInName : std::chrono::milliseconds(400));
        return list ? Choose(*list, open) : sign == u' ';
    }

private:
    static bool IsTab(int key) { return key == Qt::Key_Tab || key == Qt::Key_Backtab; }

    // Qt takes the first entry where none is marked, and knows no Tab
    static bool Leave(QComboBox &list, QAbstractItemView &open, QKeyEvent &key)
    {
        const bool isMarked = open.selectionModel()->isSelected(open.currentIndex());
        if (isMarked && IsEnter(key.key())) {
            Q_EMIT open.activated(open.currentIndex());    // which the list of a box keeps to itself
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

    // open is null for a closed list
    bool Choose(QComboBox &list, QAbstractItemView *open) const
    {
        if (m_typed.IsOneLetter())
            return false;    // with a single letter Qt goes from entry to entry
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

    QPointer<const QObject> m_typedIn;    // another list may take the place of one that is gone
    TypedName m_typed;
    int m_former = -1;
};

}

void KeepWordsWhole()
{
    [[maybe_unused]] static const auto *filter = new WordsFilter;
}
