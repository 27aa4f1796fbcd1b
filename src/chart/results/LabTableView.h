#pragma once

#include "components/results/LabTable.h"

#include <QWidget>

#include <functional>

class ListGrid;

// The laboratory's table on the screen. The names and normal values stay in sight while the days are scrolled.
class LabTableView : public QWidget
{
    Q_OBJECT

public:
    explicit LabTableView(QWidget *parent = nullptr);

    // When "read" fails the table is empty, and the failure goes on to the caller
    void Load(const std::function<LabTable()> &read);
    const LabTable &Table() const { return m_table; }

Q_SIGNALS:
    void Chosen(int line);    // a click, Space or Enter

protected:
    void showEvent(QShowEvent *event) override;

private:
    void ShowTable();
    void ShowLatestDays();

    LabTable m_table;
    QDate m_latest;
    ListGrid *const m_names;
    ListGrid *const m_days;
};
