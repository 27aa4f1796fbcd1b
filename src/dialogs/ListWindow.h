#pragma once

#include "platform/grid/ListGrid.h"
#include "window/Window.h"

#include <optional>

namespace Ui {
class ListWindow;
}

// The base of the windows that show one list and let the nurse act on a row of it. A window of this kind says
// what is read, which columns it shows and what its buttons do.
class ListWindow : public Window
{
    Q_OBJECT

public:
    ~ListWindow() override;

    // The rows that it has read; some callers do not open a window that has none
    int Count() const { return List().Count(); }

protected:
    ListWindow(Station &station, QWidget *parent, const QString &caption, const QString &emptyText);

    virtual Result Read() = 0;
    virtual void Paint(int row, const Row &record);    // colours and marks of one row

    // Reads the list anew, and paints its rows
    virtual void Load();

    ListGrid &List() const;
    std::optional<Row> Selected() const;

    void SetNote(const QString &text);    // a line of text in the window
    void AddLegend(const QString &text, const QColor &color);
    // The first one becomes the main button
    QPushButton *AddButton(const QString &name, const QString &caption, std::function<void()> action);
    // One that acts on the current row, and is disabled without one
    void AddRowButton(const QString &name, const QString &caption, std::function<void(const Row &)> action);

private:
    void WidenForList();

    const std::unique_ptr<Ui::ListWindow> m_ui;
};
