#include "ReportPictures.h"

#include "platform/look/Icons.h"
#include "platform/look/Theme.h"

#include <QPainter>

namespace {

void UsePen(QPainter &painter, const QColor &color)
{
    painter.setPen(QPen(color, 2.6, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
    painter.setBrush(Qt::NoBrush);
}

void DrawCensus(QPainter &painter)
{
    painter.drawRoundedRect(QRectF(4, 6, 24, 20), 3, 3);
    painter.drawLines({QLineF(4, 13, 28, 13), QLineF(4, 19.5, 28, 19.5), QLineF(12, 13, 12, 26)});
}

void DrawDiet(QPainter &painter)
{
    painter.drawEllipse(QPointF(18, 16), 10, 10);
    painter.drawEllipse(QPointF(18, 16), 4.5, 4.5);
    painter.drawLine(QLineF(4, 5, 4, 27));
}

void DrawHome(QPainter &painter)
{
    painter.drawPolyline(QPolygonF({{3, 16}, {16, 4}, {29, 16}}));
    painter.drawPolyline(QPolygonF({{7, 14}, {7, 28}, {25, 28}, {25, 14}}));
}

void DrawRun(QPainter &painter)
{
    UsePen(painter, Color::Warning);
    painter.drawPolyline(QPolygonF({{17, 15}, {23, 21}, {17, 27}}));
    painter.drawLine(QLineF(10, 21, 22, 21));
}

void DrawDocument(QPainter &painter)
{
    painter.drawPolygon(QPolygonF({{6, 3}, {19, 3}, {26, 10}, {26, 29}, {6, 29}}));
    painter.drawPolyline(QPolygonF({{19, 3}, {19, 10}, {26, 10}}));
}

void DrawCash(QPainter &painter)
{
    UsePen(painter, Color::Warning);
    painter.setBrush(Color::Paper);
    painter.drawEllipse(QPointF(20, 20), 9, 9);
    painter.drawLine(QLineF(20, 15.5, 20, 24.5));
}

void DrawOrders(QPainter &painter)
{
    for (const int y : {8, 17, 26}) {
        painter.drawPolyline(QPolygonF({{3.0, y - 2.0}, {5.5, y + 1.0}, {9.5, y - 4.0}}));
        painter.drawLine(QLineF(15, y - 1, 29, y - 1));
    }
}

void DrawMedicine(QPainter &painter)
{
    painter.translate(16, 16);
    painter.rotate(-45);
    painter.drawRoundedRect(QRectF(-13, -6, 26, 12), 6, 6);
    painter.drawLine(QLineF(0, -6, 0, 6));
}

void DrawSupplies(QPainter &painter)
{
    painter.drawRect(QRectF(4, 11, 24, 17));
    painter.drawPolyline(QPolygonF({{4, 11}, {9, 4}, {23, 4}, {28, 11}}));
    painter.drawLine(QLineF(16, 4, 16, 17));
}

void DrawView(QPainter &painter)
{
    painter.drawEllipse(QPointF(13, 13), 9, 9);
    painter.drawLine(QLineF(20, 20, 28, 28));
}

void DrawNotice(QPainter &painter)
{
    painter.drawPolygon(QPolygonF({{16, 4}, {29, 27}, {3, 27}}));
    painter.drawLine(QLineF(16, 12, 16, 18));
    painter.drawPoint(QPointF(16, 23));
}

}

QIcon ReportPicture(ReportType type)
{
    static const QHash<ReportType, QList<void (*)(QPainter &)>> drawings{
        {ReportType::DietList, {DrawDiet}},
        {ReportType::CensusByStation, {DrawCensus}},
        {ReportType::Discharged, {DrawHome, DrawRun}},
        {ReportType::RequestsAndOrders, {DrawOrders}},
        {ReportType::PostedMedicines, {DrawMedicine}},
        {ReportType::PostedSupplies, {DrawSupplies}},
        {ReportType::ProcessedRequests, {DrawView}},
        {ReportType::DischargeNoticeStatus, {DrawNotice}},
        {ReportType::IncomeDetailed, {DrawDocument, DrawCash}},
        {ReportType::IncomeSummary, {DrawCash}},
    };
    static QHash<ReportType, QIcon> drawn;
    if (drawings.contains(type) && !drawn.contains(type)) {
        drawn.insert(type, DrawIcon([&](QPainter &painter) {
                         UsePen(painter, Color::Accent);
                         for (const auto draw : drawings[type])
                             draw(painter);
                     }));
    }
    return drawn.value(type);
}
