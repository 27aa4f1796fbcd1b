#pragma once

#include "ResultDepartment.h"
#include "dialogs/ChartPage.h"

class QTabWidget;
class ResultList;

// What the departments have found, a tab for each. At each visit a list is read when the nurse first goes to it.
class ResultsPage : public ChartPage
{
    Q_OBJECT

public:
    ResultsPage(Station &station, const Patient &patient, Mode mode,
                QWidget *parent);    // with the chart's departments
    ResultsPage(Station &station, const Patient &patient, Mode mode, const QList<ResultDepartment> &departments,
                QWidget *parent);

    // In the chart a new visit begins on the first tab; otherwise the tab stays as it is, and so does the selection
    // in a list that is not read at each switch
    void Load() override;
    void ReloadFirstList();    // in front or not; the nurse must pick her row anew

protected:
    void hideEvent(QHideEvent *event) override;

private:
    ResultList &CurrentList() const;
    void ReadIfUnread();

    QTabWidget *const m_tabs;
    bool m_isNewVisit = true;
};
