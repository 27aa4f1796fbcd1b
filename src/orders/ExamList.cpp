#include "ExamList.h"

#include <QHeaderView>

ExamList::ExamList(QWidget *parent) : ListGrid(parent)
{
    SetChosenByClick();
}

void ExamList::SetOrders(const QString &title, const OrderList &orders)
{
    SetColumns({{u"Description", title, 20}, {u"Code", u"Code"_s, 6}});
    horizontalHeader()->setSectionResizeMode(0, QHeaderView::Stretch);
    SetTicks([&orders](const Row &row) { return orders.Contains(ToExam(row)); });
    connect(&orders, &OrderList::Changed, viewport(), qOverload<>(&QWidget::update));
}

void ExamList::SetExams(const QList<CatalogueExam> &exams)
{
    m_exams = exams;
    Filter(m_filter);
}

void ExamList::Filter(const QString &text)
{
    m_filter = text;
    const QStringList words = text.split(u' ', Qt::SkipEmptyParts);
    QList<QVariantList> rows;
    for (const CatalogueExam &exam : std::as_const(m_exams)) {
        const QString name = exam.description + u' ' + exam.code;
        if (std::all_of(words.begin(), words.end(),
                        [&name](const QString &word) { return name.contains(word, Qt::CaseInsensitive); }))
            rows.append({exam.description, exam.code, exam.section, exam.department});
    }
    SetRows({{u"Description"_s, u"Code"_s, u"Section"_s, u"Department"_s}, rows}, u"Code"_s);
    setFocusPolicy(rows.isEmpty() ? Qt::NoFocus
                                  : Qt::StrongFocus);    // Tab goes from the search to where something was found
}

CatalogueExam ExamList::ToExam(const Row &row)
{
    return {row.Text(u"Department"), row.Text(u"Section"), row.Text(u"Code"), row.Text(u"Description")};
}
