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
// screen. A click acts on the row that the nurse saw under the pointer: it never scrolls the list, and one that was
// made while the rows were being read does nothing.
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
    // After a load the row with the same key stays current. If it is gone, no row is current until the nurse picks one:
    // a second press of a button must not act on the row that has moved up. Without a key, or where no row was current
    // before, the start row is.
    void SetKey(const ColumnKey &column) { m_key = column; }
    void SetStartRow(StartRow row) { m_startRow = row; }

    // For a list that opens for a choice: "box" keeps the keys, and Up, Down and the Page keys in it move the mark
    void FollowKeysOf(QLineEdit *box);
    // What the nurse types in the list finds a row by its names, codes and rooms. With this column letters find only
    // what stands there: a doctor's name must not lead to his patient. If it holds surnames, the next two columns hold
    // the first and the middle names, which may be typed after the surname. "patient" is the column of the number that
    // tells one VERGARA, ANA from another: where several patients begin with what was typed, none is current until the
    // nurse types on or chooses one.
    void SetNameColumn(const ColumnKey &column, const std::optional<ColumnKey> &patient = {})
    {
        m_search.SetNameColumn(column, patient);
    }
    // For a catalogue, with the column of its codes: of several items that begin with what was typed none is current
    void SetCodeColumn(const ColumnKey &column) { m_search.SetCodeColumn(column); }

    // The row under the mouse becomes current, until the nurse picks one by a click or a key. That one stays current
    // until it was Chosen. The list takes the focus as well when "mayTakeFocus" says so.
    void FollowMouse(std::function<bool()> mayTakeFocus);
    // One click or Space emits Chosen, or Toggled where there are ticks. A double-click counts as one click.
    void SetChosenByClick() { m_isChosenByClick = true; }
    // A box before each row, ticked as the window's own data say at any moment
    void SetTicks(std::function<bool(int row)> isTicked);
    // The same for a picture before each row, and for a bar that marks some rows
    void SetPictures(std::function<QIcon(int row)> picture);
    void SetMarks(std::function<bool(int row)> isMarked);

    // The one way to fill a list. When "read" fails, the list is empty and says that it could not be read, and the
    // failure goes on to the caller.
    void Load(const std::function<Result()> &read);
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

    // Fills the list with what its search box (FollowKeysOf) has found for the typed text. A row becomes current only
    // if it is the only match, or the only one with exactly that code or name: otherwise a second Enter after half a
    // name would pick the first of several medicines.
    void LoadMatches(const QString &typed, const std::function<Result()> &read);
    // For Enter and the buttons: throws a RefusedEntry where several rows match and the nurse has chosen none
    void RefuseSeveral() const;

    // For a list that has nothing to read yet, such as one that waits for a search
    void Clear(const QString &notice = {});

    int Count() const;
    int CurrentRow() const { return IsAmbiguous() ? -1 : currentIndex().row(); }    // -1 without one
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

    // False while the rows are being read, once that takes so long that somebody may have clicked meanwhile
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
    // By the nurse, with a click, also on the current row, or a key; never by a load. -1 when what she has typed leaves
    // no row current, since none begins with it, or several do.
    void Picked(int row);
    void Missed();                   // Enter or Tab after a name that no row has; the nurse has been told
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
    // What the typed text means
    enum class Found {
        One,        // the current row; also while nothing is typed
        None,       // no row begins with it
        Several,    // patients or items; where it was typed in the list, the first of them is marked
        Either,     // the marked row, or another one that begins with it and with what was typed before a pause
    };
    bool IsAmbiguous() const { return m_found == Found::Several || m_found == Found::Either; }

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
    bool SearchByKey(const QKeyEvent &event);
    void FindTyped(int from);
    int FindWithEarlier();
    int NextRow() const { return (m_found == Found::Several ? -1 : currentIndex().row()) + 1; }
    void TellAmbiguous();
    void LeaveNoneCurrent();
    QString MissedText() const;    // shown over the rows while none of them begins with what was typed
    void TellMissed();

    RowModel *const m_model;
    RowPainter *const m_painter;
    std::any m_items;
    std::optional<ColumnKey> m_key;
    StartRow m_startRow = StartRow::First;
    QString m_emptyText = u"Nothing to show"_s;
    std::optional<QString> m_notice;    // in place of the empty text, while no read has succeeded

    std::function<bool()> m_mayTakeFocus;
    bool m_isPicked = false;                   // by the nurse, a row or none: the mouse marks no other
    std::optional<QPoint> m_pointerRestsAt;    // since the last load; nothing once it has left that place
    QString m_pointedKey;                      // of the row that the nurse last saw under the pointer
    bool m_isChosenByClick = false;
    int m_pressedRow = -1;    // by the mouse; -1 where the rows have moved since the nurse saw them
    QPoint m_pressedAt;
    bool m_actsOnRelease = false;
    bool m_scrollsWhenShown = false;
    QElapsedTimer m_loading;    // valid until the clicks have arrived that were made during the read
    int m_loads = 0;

    RowSearch m_search;
    TypedName m_typed;
    Found m_found = Found::One;
    bool m_isRowGone = false;    // the current row went with a load, or a name was not found: no start row replaces it
};
