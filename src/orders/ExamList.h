#pragma once

#include "OrderList.h"
#include "platform/ListGrid.h"

// The examinations of one department. A box is ticked because the order list has the examination; choosing a row
// is the nurse's wish to order or to withdraw it.
class ExamList : public ListGrid
{
    Q_OBJECT

public:
    explicit ExamList(QWidget *parent = nullptr);

    void SetOrders(const QString &title, const OrderList &orders);
    void SetExams(const QList<CatalogueExam> &exams);

    // Leaves those whose name or code has every word
    void Filter(const QString &text);

    CatalogueExam Exam(int row) const { return ToExam(Record(row)); }

private:
    static CatalogueExam ToExam(const Row &row);

    QList<CatalogueExam> m_exams;
    QString m_filter;
};
