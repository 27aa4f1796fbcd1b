#pragma once

#include "GridColumn.h"
#include "RowSearch.h"
#include "platform/keys/TypedName.h"

#include <QColor>
#include <QElapsedTimer>
#include <QTableView>

#include <any>
#include <functional>
#include <optional>

class QLineEdit;
class RowModel;
class RowPainter;

// Every list of the program. What a row stands for is read from the record behind it, never from the words on the
// screen. The mouse never scrolls it, and a click made while it was being read acts on nothing, so that the row under
// the pointer stays the row that was meant.
class ListGrid : public QTableView
{
    Q_OBJECT

public:
    enum class StartRow { First, Last, None };

    explicit ListGrid(QWidget *parent = nullptr);

    // From left to right. A list that declares none shows every column of its result.
    void SetColumns(const QList<GridColumn> &columns);
    // What is said when a read has succeeded and found nothing
    void SetEmptyText(const QString &text);
    // After a load the row with the same key stays current. When it is gone none is, until the nurse picks the next
    // one: a second press of a button acts on no other row. Without a key, or a current row before, the start row is.
    void SetKey(const ColumnKey &column) { m_key = column; }
    void SetStartRow(StartRow row) { m_startRow = row; }

    // For a list that opens for a choice: "box" keeps the keys, and Up, Down and the Page keys in it move the mark
    void FollowKeysOf(QLineEdit *box);
    // What is typed finds a row by its names, codes and rooms; letters find it by this column alone, so that a doctor's
    // name leads to no patient. A column of surnames has the first and the middle names behind it, which may follow the
    // surname. "patient" is the number that tells one VERGARA, ANA from another: where several begin with what she has
    // typed, none of them is current until she types on or chooses.
    void SetNameColumn(const ColumnKey &column, const std::optional<ColumnKey> &patient = {})
    {
        m_search.SetNameColumn(column, patient);
    }
    // The same for a catalogue, whose items are found by their codes too
    void SetCodeColumn(const ColumnKey &column) { m_search.SetCodeColumn(column); }

    // The row under the mouse is the current one, until she picks one by a click or a key: then it is that one until it
    // was Chosen. The list takes the focus as well when "mayTakeFocus" says so.
    void FollowMouse(std::function<bool()> mayTakeFocus);
    // Rows that act at once: a click or Space is Chosen, or Toggled where there are ticks. A double-click is one click.
    void SetChosenByClick() { m_isChosenByClick = true; }
    // A box before each row, ticked as the window's own data say at any moment
    void SetTicks(std::function<bool(int row)> isTicked);
    // A picture before each row, and a bar before some, as the window's own data say at any moment
    void SetPictures(std::function<QIcon(int row)> picture);
    void SetMarks(std::function<bool(int row)> isMarked);

    // The one way to fill a list. When "read" fails, the list is empty and says that it could not be read, and the
    // failure goes on to the caller.
    void Load(const std::function<Result()> &read);
    // What the box whose keys the list follows has found. A row is marked only if it is the one match, or alone has
    // exactly that code or name: a second Enter behind half a name would pick the first of several medicines.
    void LoadMatches(const QString &typed, const std::function<Result()> &read);
    // For Enter and the buttons: where several match, and she has chosen none, it throws a RefusedEntry
    void RefuseSeveral() const;

    // The same for a QList of structs. "cells" gives the values of one in the order of the columns; Item gives it back.
    template <typename Read, typename Cells>
    void Load(Read read, Cells cells)
    {
        Load([&] {
            const auto items = read();
            QList<QVariantList> rows;
            for (const auto &item : items)
                rows.append(cells(item));
            m_items = items;
            return UnderColumns(rows);
        });
    }

    // For a list that has nothing to read yet, such as one that waits for a search
    void Clear(const QString &notice = {});

    int Count() const;
    int CurrentRow() const { return IsUnsure() ? -1 : currentIndex().row(); }    // -1 without one
    void SetCurrentRow(int row);    // and brings it into sight; -1 for none
    Row Record(int row) const;
    std::optional<Row> Selected() const;
    template <typename Struct>
    Struct Item(int row) const
    {
        const auto &items = std::any_cast<const QList<Struct> &>(m_items);
        if (row < 0 || row >= items.size())
            throw std::out_of_range("This row is no longer in the list.");
        return items[row];
    }

    // Not while it is being read, which takes a moment before anybody can have clicked
    bool TakesClicks() const { return !m_loading.isValid() || !m_loading.hasExpired(50); }

    // As on the screen
    QString Text(int row, const ColumnKey &column) const;
    QString EmptyText() const { return m_notice.value_or(m_emptyText); }
    bool IsSearching() const { return m_typed.IsOpen(); }    // the next key goes on with what was typed
    int WantedWidth();                                       // at which nothing is shortened or wrapped

    // Until the next load; an invalid colour takes the colour away
    void SetText(int row, const ColumnKey &column, const QString &text);
    void SetRowColor(int row, const QColor &color);    // of the letters
    void SetRowBackground(int row, const QColor &color);
    void SetCellColor(int row, const ColumnKey &column, const QColor &color);    // behind them
    void SetAlarming(int row, const ColumnKey &column);                          // bold and red

    void doItemsLayout() override;
    void keyboardSearch(const QString &letters) override;
    bool eventFilter(QObject *box, QEvent *event) override;

Q_SIGNALS:
    // By the nurse: a click, also on the current row, or a key; never a load. -1 when no row begins with what she has
    // typed, so that none is current any more, or when several patients or items do.
    void Picked(int row);
    void Missed();                   // Enter or Tab behind such a name, which she has been told
    void Chosen(int row);            // a double-click or Enter
    void Toggled(int row);           // a click on the row's box, or Space
    void CurrentChanged(int row);    // for whatever reason, and after every load; -1 for none

protected:
    void keyPressEvent(QKeyEvent *event) override;
    bool focusNextPrevChild(bool isNext) override;
    void mouseMoveEvent(QMouseEvent *event) override;
    void mousePressEvent(QMouseEvent *event) override;
    void mouseReleaseEvent(QMouseEvent *event) override;
    void mouseDoubleClickEvent(QMouseEvent *event) override;
    void wheelEvent(QWheelEvent *event) override;
    void focusInEvent(QFocusEvent *event) override;
    void focusOutEvent(QFocusEvent *event) override;
    void showEvent(QShowEvent *event) override;
    void resizeEvent(QResizeEvent *event) override;
    void paintEvent(QPaintEvent *event) override;
    bool viewportEvent(QEvent *event) override;

private:
    enum class Found {
        One,        // also while she has typed nothing
        None,       // no row begins with what she has typed, so that Enter means none
        Several,    // patients or items; where she has typed in the list, the mark is on the first
        Either,     // the marked row, or another that begins with what she has typed before a pause too
    };
    bool IsUnsure() const { return m_found == Found::Several || m_found == Found::Either; }

    Result UnderColumns(const QList<QVariantList> &rows) const;
    void Show(const Result &rows, const std::optional<QString> &notice);
    int RowAfterLoad(const QString &key) const;
    void HideColumns();
    void EndLoading(int load);

    void MakeCurrent(int row);
    void ScrollToCurrent();
    void Pick(int row);
    void Act(int row);
    QString KeyOf(int row) const;
    QString KeyUnderPointer() const;
    bool ActsOnClickAt(const QPoint &point) const;
    std::optional<int> RowAfterKey(int key) const;
    bool TakeTyped(const QKeyEvent &event);
    void FindTyped(int from);
    int FindWithEarlier();
    int NextRow() const { return (m_found == Found::Several ? -1 : currentIndex().row()) + 1; }
    void TellNamesakes();
    void Miss();
    QString MissedText() const;    // over the rows, while none begins with what was typed last
    void TellMissed();

    RowModel *const m_model;
    RowPainter *const m_painter;
    std::any m_items;
    std::optional<ColumnKey> m_key;
    StartRow m_startRow = StartRow::First;
    QString m_emptyText = u"Nothing to show"_s;
    std::optional<QString> m_notice;    // in place of the empty text, while no read has succeeded

    std::function<bool()> m_mayTakeFocus;
    bool m_isPicked = false;                   // the current row, or none: the mouse leaves it so
    std::optional<QPoint> m_pointerRestsAt;    // since the last load, until it travels
    QString m_pointedKey;                      // of the row that the nurse last saw under the pointer
    bool m_isChosenByClick = false;
    int m_pressedRow = -1;    // of the click that may become a double-click; new rows take it away
    QPoint m_pressedAt;
    bool m_actsOnRelease = false;
    bool m_scrollsWhenShown = false;
    QElapsedTimer m_loading;    // until the nurse sees the rows: clicks that are still to come were meant for others
    int m_loads = 0;

    RowSearch m_search;
    TypedName m_typed;
    Found m_found = Found::One;
    bool m_isRowGone = false;    // of the last load, or of one before
};
