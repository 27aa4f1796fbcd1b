#pragma once

#include "data/Patient.h"
#include "dialogs/EntryLines.h"
#include "window/Window.h"

namespace Ui {
class TypedRequestWindow;
}

// The base of the windows in which requests are typed row by row: the grid, its hint, and Delete and F3, which remove a
// row.
class TypedRequestWindow : public Window
{
    Q_OBJECT

public:
    ~TypedRequestWindow() override;

protected:
    struct Names {
        QString caption;
        QString buttons;    // the name that they share
        QString main;       // the caption of the button that ends the entry
    };

    TypedRequestWindow(Station &station, const Patient &patient, const Names &names, QWidget *parent);

    // A Line has the functions IsComplete and HasEntries
    template <typename Line>
    void ShowLines(EntryLines<Line> &lines, const QList<EntryColumn<Line>> &columns)
    {
        lines.ShowIn(&Grid(), {.columns = columns, .isComplete = &Line::IsComplete});
        m_hasEntries = [&lines] { return lines.Current().HasEntries(); };
        m_empty = [&lines](int row) { lines.Set(row, {}); };
        m_remove = [&lines](int row) { lines.Remove(row); };
    }

    // What the main button does, after the cell that the nurse was typing in was taken over
    virtual void Finish() = 0;

    // Called before the current row is removed: requests again what this row has replaced
    virtual void BringBackReplaced() { }

    EntryGrid &Grid() const;
    void ShowStatOnly();    // a label that only urgent requests are possible
    void keyPressEvent(QKeyEvent *event) override;

    const Patient m_patient;

private:
    void Delete();
    void RemoveEntryRow();

    const std::unique_ptr<Ui::TypedRequestWindow> m_ui;
    std::function<bool()> m_hasEntries;
    std::function<void(int row)> m_empty, m_remove;
};
