#include "ExamList.h"

#include "platform/keys/Keys.h"
#include "platform/messages/Messages.h"

#include <QKeyEvent>

ExamList::ExamList(QWidget *parent) : ListGrid(parent)
{
    SetChosenByClick();
    setProperty("tabTakes", true);
    SetStartRow(StartRow::None);    // so that Enter orders nothing before she has picked a row
    SetKey(u"Code");
    SetCodeColumn(u"Code");
    SetEmptyText(u"No examinations"_s);
}

// Keeps Enter from moving on to the next department's list. The code that the nurse types next is another examination
// there.
void ExamList::keyPressEvent(QKeyEvent *event)
{
    ListGrid::keyPressEvent(event);
    if (IsEnter(event->key()))
        event->accept();
}

void ExamList::SetOrders(const QString &title, OrderList &orders)
{
    m_title = title;
    ShowTitle(title);
    SetTicks([this, &orders](int row) { return orders.Contains(Item<CatalogueExam>(row)); });
    connect(&orders, &OrderList::Changed, viewport(), qOverload<>(&QWidget::update));
    connect(this, &ListGrid::Picked, &orders, [this] { m_isNamed = true; });
    connect(this, &ListGrid::Toggled, &orders, [this, &orders](int row) {
        m_isNamed = false;
        if (const auto exam = Item<CatalogueExam>(row); orders.Contains(exam))
            orders.Remove(exam);
        else
            Q_EMIT Wanted(exam);
    });
    connect(this, &ListGrid::Chosen, &orders, [this, &orders](int row) {
        const bool isNamed = std::exchange(m_isNamed, false);
        if (const auto exam = Item<CatalogueExam>(row); !orders.Contains(exam))
            Q_EMIT Wanted(exam);
        else if (isNamed)
            // She types on as if the dialog for the remarks had opened. This message takes those keys, which would
            // otherwise search the list.
            Tell(this, orders.CheckNotOrdered(exam)->text);
    });
}

void ExamList::LoadExams(const std::function<QList<CatalogueExam>()> &read)
{
    Load(read, [](const CatalogueExam &exam) { return QVariantList{exam.description, exam.code}; });
}

void ExamList::SetCovered(bool isCovered)
{
    if (std::exchange(m_isCovered, isCovered) == isCovered)
        return;
    setEnabled(isCovered);
    ShowTitle(isCovered ? m_title : m_title + u" (cash basis)"_s);
}

void ExamList::ShowTitle(const QString &title)
{
    SetColumns({{u"Description", title, ColumnStyle::Rest}, {u"Code", u"Code"_s}});
}
