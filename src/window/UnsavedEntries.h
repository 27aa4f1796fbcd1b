#pragma once

#include <QPointer>
#include <QVariant>
#include <QWidget>

// Notices what the nurse enters into a window's boxes with keys, clicks and pastes, and what a picker that she opens
// over it puts there; what else the program fills in is no entry. Neither is what she has taken back, or what the
// program has replaced since.
// A box, a group or a whole window whose .ui sets "isEntry" to false holds none: a search, a filter, a report's dates.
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
        QVariant after;    // what stood there when she went on to another box
    };

    QWidget *BoxOf(QWidget *receiver) const;
    void LeaveBox();

    QWidget *const m_window;
    QPointer<QWidget> m_box;    // in which she is
    QVariant m_before;
    QList<Entry> m_entries;
};
