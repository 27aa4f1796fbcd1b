#pragma once

#include "platform/grid/ListGrid.h"
#include "window/Window.h"

namespace Ui {
class frmSearch;
}

// The program's picker: shows what fits the typed text, and gives the row that the nurse chooses
class frmSearch : public Window
{
    Q_OBJECT

public:
    struct Subject {
        QString title;      // of the window
        QString heading;    // over the list
        QList<GridColumn> columns;
        std::function<Result(const QString &text)> search;
    };

    frmSearch(Station &station, const Subject &subject, const QString &text, QWidget *parent);
    ~frmSearch() override;

    const std::optional<Row> &Picked() const { return m_picked; }

protected:
    void keyPressEvent(QKeyEvent *event) override;

private:
    bool IsUntouched() const;
    void Search();
    void Select(int row);

    const std::unique_ptr<Ui::frmSearch> m_ui;
    const Subject m_subject;
    std::optional<Row> m_picked;
};

// The row that the nurse picked; "text" is what she had typed before.
std::optional<Row> PickFrom(Station &station, QWidget *parent, const frmSearch::Subject &subject,
                            const QString &text = {});
