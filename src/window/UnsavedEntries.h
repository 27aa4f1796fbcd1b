#pragma once

#include <QPointer>
#include <QVariant>
#include <QWidget>

// Knows whether a window's boxes hold anything that the nurse has entered and would lose. That is what she types,
// clicks or pastes there, and what a picker fills in that she has opened. All else that the program fills in is no
// entry, nor is what she has taken back, or what the program has replaced since. A box, a group or a whole window whose
// .ui sets "isEntry" to false holds none: a search, a filter, a report's dates.
class UnsavedEntries : public QObject
{
    Q_OBJECT

public:
    explicit UnsavedEntries(QWidget *window);

    bool HasAny() const;
    void Forget();    // they are saved, or given up

    bool eventFilter(QObject *receiver, QEvent *event) override;

private:
    struct Entry {
        QPointer<QWidget> box;
        QVariant before;
        QVariant after;    // when the nurse went on to another box; invalid until then
    };

    QWidget *BoxOf(QWidget *receiver) const;
    void NoteBoxesBeforePicker();
    void EnterBox(QWidget *box);
    void LeaveBox();

    QWidget *const m_window;
    QPointer<QWidget> m_box;    // where the nurse is; not among m_entries
    QVariant m_before;          // what stood in it
    QList<Entry> m_entries;
};
