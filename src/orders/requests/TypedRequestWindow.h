#pragma once

#include "data/Patient.h"
#include "dialogs/EntryLines.h"
#include "window/Window.h"

namespace Ui {
class TypedRequestWindow;
}

// The base of the windows in which requests are typed row by row: the grid, its hint, Delete and F3.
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

    // Shows the lines, which say themselves whether they are complete and whether they hold anything
    template <typename Line>
    void ShowLines(EntryLines<Line> &lines, const QList<EntryColumn<Line>> &columns)
    {
        lines.ShowIn(&Grid(), {.columns = columns, .isComplete = &Line::IsComplete});
        m_hasEntries = [&lines] { return lines.Current().HasEntries(); };
        m_empty = [&lines](int row) { lines.Set(row, {}); };
        m_remove = [&lines](int row) { lines.Remove(row); };
    }

    // The main button, once what stood in the box is in its row
    virtual void Finish() = 0;

    // Before the current row is removed: the requests whose place it took
    virtual void BringBackReplaced() { }

    EntryGrid &Grid() const;
    void ShowStatOnly();
    void keyPressEvent(QKeyEvent *event) override;

    const Patient m_patient;

private:
    void Delete();
    void RemoveEntryRow();

    const std::unique_ptr<Ui::TypedRequestWindow> m_ui;
    std::function<bool()> m_hasEntries;
    std::function<void(int row)> m_empty, m_remove;
};
