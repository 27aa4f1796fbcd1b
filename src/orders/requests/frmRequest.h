#pragma once

#include "TypedRequestWindow.h"
#include "orders/Departments.h"

struct RatedItem;

// Any examination of one department, typed by its code or its first letters. Accept hands the rows to the chart's order
// list, which is untouched until then. Whoever opens this window has passed the department's gate.
class frmRequest : public TypedRequestWindow
{
    Q_OBJECT

public:
    enum Column { Code, Description, Quantity, Section, Stat, Remarks, Reason };

    frmRequest(Station &station, const Patient &patient, const Department &department, OrderList &orders,
               const GateResult &gateResult, QWidget *parent);

private:
    struct Line {
        OrderLine order;
        int maxQuantity = 1;
        bool isChecked = false;    // the examination has passed its checks, and its remarks are entered
        bool hasAskedReader = false;

        bool IsComplete() const { return isChecked; }
        bool HasEntries() const { return !order.exam.code.isEmpty(); }
    };

    QList<EntryColumn<Line>> Columns();
    bool IsQuantityOpen(const Line &line) const;

    EntryResult EnterCode(Line &line, const QString &typed);
    std::optional<Line> CheckAndDetail(const CatalogueExam &exam, const RatedItem &item, const Line &former);
    void RemoveMembersOf(Line &profile);
    void BringBackReplaced(const Line &successor);
    EntryResult EnterQuantity(Line &line, const QString &typed);
    EntryResult EnterStat(Line &line, const QString &typed);
    void Finish() override;
    void BringBackReplaced() override { BringBackReplaced({}); }

    const Department m_department;
    OrderList &m_orders;
    const std::optional<Approval> m_approval;
    EntryLines<Line> m_lines{m_station};
    QList<OrderLine> m_replaced;    // by a profile that stands in the rows
};
