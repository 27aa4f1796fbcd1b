#pragma once

#include "OrderList.h"
#include "platform/grid/ListGrid.h"

// The examinations of one department. A box is ticked because the order list has the examination. A click or Space
// orders an examination, or takes it out of the order list again. Enter only orders: pressed once too often, it undoes
// nothing.
class ExamList : public ListGrid
{
    Q_OBJECT

public:
    explicit ExamList(QWidget *parent = nullptr);

    void SetOrders(const QString &title, OrderList &orders);
    void LoadExams(const std::function<QList<CatalogueExam>()> &read);
    void SetCovered(bool isCovered);    // by the patient's account; otherwise the list is greyed and says why

protected:
    void keyPressEvent(QKeyEvent *event) override;

Q_SIGNALS:
    void Wanted(const CatalogueExam &exam);    // the nurse orders one that is not in the order list yet

private:
    void ShowTitle(const QString &title);

    QString m_title;
    bool m_isCovered = true;
    bool m_isNamed = false;    // she has picked a row since her last order, so that an Enter is meant
};
