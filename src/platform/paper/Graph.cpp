#include "Graph.h"

#include "platform/look/Theme.h"
#include "platform/text/Formats.h"

#include <QPainter>

#include <algorithm>
#include <array>
#include <cmath>
#include <functional>

namespace {

constexpr int sharpness = 3;
constexpr int lineHeight = 14;

// 1, 2 or 5 times a power of ten, so that about four steps cover the span
double RoundStep(double span)
{
    const double power = std::pow(10, std::floor(std::log10(span / 4)));
    for (const double times : {1, 2, 5}) {
        if (span / 4 <= times * power)
            return times * power;
    }
    return 10 * power;
}

// Where on the picture a moment and a value lie. Time runs over whole days, values over whole steps.
struct Scale {
    Scale(const Graph &graph, const QList<Graph::Point> &points, const QRectF &area) : area(area)
    {
        if (graph.grid)
            Follow(*graph.grid, points);
        else
            Fit(graph, points);
    }

    void Follow(const Graph::Grid &grid, const QList<Graph::Point> &points)
    {
        firstDay = grid.firstDay;
        days = grid.days;
        linesADay = grid.linesADay;
        rule.setColor(Color::Border);    // dark enough to draw by
        low = grid.low;
        high = grid.high;
        for (const Graph::Point &point : points) {
            low = std::min(low, point.value);
            high = std::max(high, point.value + grid.step);    // with room for its figure
        }
        constexpr int mostSteps = 18;    // so that their figures stay apart
        step = grid.step;
        while ((high - low) / step > mostSteps)
            step *= 2;
        low = std::floor(low / step) * step;
        high = std::ceil(high / step) * step;
    }

    void Fit(const Graph &graph, const QList<Graph::Point> &points)
    {
        const auto [earliest, latest] = std::ranges::minmax(points, {}, &Graph::Point::moment);
        firstDay = earliest.moment.date();
        days = firstDay.daysTo(latest.moment.date()) + 1;

        const auto [least, most] = std::ranges::minmax(points, {}, &Graph::Point::value);
        low = std::min(least.value, graph.band ? graph.band->low : least.value);
        high = std::max(most.value, graph.band ? graph.band->high : most.value);
        const double span = std::max({high - low, std::abs(high) / 10, 0.01});
        step = RoundStep(span);
        low = std::floor((low >= 0 ? std::max(low - span / 20, 0.0) : low) / step) * step;
        high = std::ceil((high + span / 8) / step) * step;    // with room for the figure above a point
    }

    double X(const QDateTime &moment) const
    {
        const double day = firstDay.daysTo(moment.date()) + moment.time().msecsSinceStartOfDay() / 86'400'000.0;
        return area.left() + area.width() * day / days;
    }
    double Y(double value) const { return area.bottom() - area.height() * (value - low) / (high - low); }

    QRectF area;
    QDate firstDay;
    qint64 days;
    int linesADay = 1;
    QPen rule{Color::Rule, 0.6};
    double low, high, step;
};

void BeginPicture(QPainter &painter, QImage &picture)
{
    picture.fill(Color::Paper);
    painter.begin(&picture);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.scale(sharpness, sharpness);
    QFont font = painter.font();
    font.setPixelSize(11);
    painter.setFont(font);
}

void DrawValueLines(QPainter &painter, const QRectF &area, double low, double high, double step, const QPen &rule)
{
    for (int line = 0; line <= qRound((high - low) / step); ++line) {
        const double value = low + line * step, y = area.bottom() - area.height() * (value - low) / (high - low);
        painter.setPen(rule);
        painter.drawLine(QLineF(area.left(), y, area.right(), y));
        painter.setPen(Color::Muted);
        painter.drawText(QRectF(0, y - lineHeight, area.left() - 6, 2 * lineHeight), Qt::AlignRight | Qt::AlignVCenter,
                         PlainNumber(value));
    }
}

void DrawAxes(QPainter &painter, const Scale &scale)
{
    const QRectF &area = scale.area;
    DrawValueLines(painter, area, scale.low, scale.high, scale.step, scale.rule);
    constexpr int mostDates = 10;
    const qint64 every = (scale.days + mostDates - 1) / mostDates;
    for (qint64 day = 0; day < scale.days; day += every) {
        const QDate date = scale.firstDay.addDays(day);
        const double start = scale.X(date.startOfDay()), noon = scale.X(QDateTime(date, QTime(12, 0)));
        for (int line = 0; line < scale.linesADay; ++line) {
            const double x = start + area.width() / scale.days * line / scale.linesADay;
            painter.setPen(line == 0 && scale.linesADay > 1 ? QPen(Color::Muted, 1.2) : scale.rule);
            painter.drawLine(QLineF(x, area.top(), x, area.bottom()));
        }
        painter.setPen(Color::Muted);
        painter.drawText(QRectF(noon - 40, area.bottom() + 3, 80, lineHeight), Qt::AlignCenter,
                         date.toString(u"MM/dd/yy"));
    }
    painter.setPen(QPen(Color::Border, 0.8));
    painter.drawRect(area);
}

QPen CurvePen(qsizetype curve)
{
    constexpr std::array colors{Color::Accent, Color::Danger, Color::Warning, Color::Deep};
    constexpr std::array dashes{Qt::SolidLine, Qt::DashLine, Qt::DotLine, Qt::DashDotLine};
    return QPen(colors[curve % colors.size()], 1.6, dashes[curve % dashes.size()]);
}

// A figure that would touch another is left out. The highest come first, since it is a fever's peak that is looked for.
void DrawFigures(QPainter &painter, const Scale &scale, QList<Graph::Point> points)
{
    QList<QRectF> figures;
    std::ranges::stable_sort(points, std::ranges::greater(), &Graph::Point::value);
    painter.setPen(Color::Text);
    for (const Graph::Point &point : std::as_const(points)) {
        const QString figure = PlainNumber(point.value);
        QRectF place(0, 0, painter.fontMetrics().horizontalAdvance(figure) + 4, lineHeight);
        place.moveCenter({scale.X(point.moment), scale.Y(point.value) - 11});
        place.moveLeft(std::max(place.left(), scale.area.left()));    // not over the figures of the scale
        if (std::ranges::any_of(figures, [&](const QRectF &other) { return place.intersects(other); }))
            continue;
        painter.drawText(place, Qt::AlignCenter, figure);
        figures.append(place);
    }
}

void DrawCurve(QPainter &painter, const Scale &scale, QList<Graph::Point> points, const QPen &pen)
{
    std::ranges::stable_sort(points, {}, &Graph::Point::moment);
    QPolygonF line;
    for (const Graph::Point &point : points)
        line.append({scale.X(point.moment), scale.Y(point.value)});
    painter.setPen(pen);
    painter.drawPolyline(line);
    painter.setPen(QPen(pen.color(), 6, Qt::SolidLine, Qt::RoundCap));
    painter.drawPoints(line);
}

// Dark and light by turns, for printers without colour
void DrawBar(QPainter &painter, const QRectF &bar, qsizetype series)
{
    painter.fillRect(bar, series % 2 == 0 ? Color::Accent : Tint(Color::Warning, 0.3));
    painter.setPen(QPen(series % 2 == 0 ? Color::Accent : Color::Warning, 0.7));
    painter.drawRect(bar);
}

void DrawBars(QPainter &painter, const QList<int> &counts, const QRectF &place, double high)
{
    const double width = std::min(place.width() * 0.76 / counts.size(), 40.0);
    const bool hasFigures = painter.fontMetrics().horizontalAdvance(QString(PlainNumber(high).size(), u'0')) <= width;
    for (qsizetype series = 0; series < counts.size(); ++series) {
        if (counts[series] == 0)
            continue;
        const double height = place.height() * counts[series] / high;
        const QRectF bar(place.center().x() + width * (series - counts.size() / 2.0), place.bottom() - height, width,
                         height);
        DrawBar(painter, bar, series);
        if (!hasFigures)
            continue;
        painter.setPen(Color::Text);
        painter.drawText(QRectF(bar.left(), bar.top() - lineHeight, width, lineHeight), Qt::AlignCenter,
                         QString::number(counts[series]));
    }
}

void DrawLegend(QPainter &painter, const BarGraph &graph, double x)
{
    for (qsizetype series = 0; series < graph.series.size(); ++series) {
        DrawBar(painter, QRectF(x + 12, 2, 12, lineHeight - 4), series);
        painter.setPen(Color::Text);
        painter.drawText(QRectF(x + 28, 0, graph.size.width(), lineHeight), Qt::AlignVCenter, graph.series[series]);
        x += 44 + painter.fontMetrics().horizontalAdvance(graph.series[series]);
    }
}

void DrawLegend(QPainter &painter, const Graph &graph, double x)
{
    for (qsizetype curve = 0; curve < graph.curves.size(); ++curve) {
        const QString &name = graph.curves[curve].name;
        painter.setPen(CurvePen(curve));
        painter.drawLine(QLineF(x, lineHeight / 2, x + 24, lineHeight / 2));
        painter.setPen(Color::Text);
        painter.drawText(QRectF(x + 28, 0, graph.size.width(), lineHeight), Qt::AlignVCenter, name);
        x += 44 + painter.fontMetrics().horizontalAdvance(name);
    }
}

}

QImage DrawGraph(const Graph &graph)
{
    QList<Graph::Point> points;
    for (const Graph::Curve &curve : graph.curves)
        points += curve.points;
    if (points.isEmpty() && !graph.grid)
        return {};

    QImage picture(graph.size * sharpness, QImage::Format_RGB32);
    QPainter painter;
    BeginPicture(painter, picture);

    const bool hasLegend = graph.curves.size() > 1;
    const QMarginsF margins(52, hasLegend ? lineHeight + 8 : 8, 24, lineHeight + 6);
    const Scale scale(graph, points, QRectF({}, QSizeF(graph.size)) - margins);
    if (graph.band) {
        painter.fillRect(QRectF(QPointF(scale.area.left(), scale.Y(graph.band->high)),
                                QPointF(scale.area.right(), scale.Y(graph.band->low))),
                         Tint(Color::Accent, 0.12));
    }
    DrawAxes(painter, scale);
    for (qsizetype curve = 0; curve < graph.curves.size(); ++curve)
        DrawCurve(painter, scale, graph.curves[curve].points, CurvePen(curve));
    DrawFigures(painter, scale, points);
    if (hasLegend)
        DrawLegend(painter, graph, margins.left());
    return picture;
}

QImage DrawGraph(const BarGraph &graph)
{
    int most = 0;
    for (const BarGraph::Group &group : graph.groups) {
        for (const int count : group.counts)
            most = std::max(most, count);
    }
    const double step = RoundStep(std::max(most, 4));                   // never a fraction
    const double high = (std::floor(most * 1.08 / step) + 1) * step;    // with room for the figure above a bar

    QImage picture(graph.size * sharpness, QImage::Format_RGB32);
    QPainter painter;
    BeginPicture(painter, picture);
    const QRectF area = QRectF({}, QSizeF(graph.size)) - QMarginsF(52, lineHeight + 8, 24, lineHeight + 6);
    DrawValueLines(painter, area, 0, high, step, QPen(Color::Rule, 0.6));

    constexpr int mostLabels = 14;
    const qsizetype every = (graph.groups.size() + mostLabels - 1) / mostLabels;
    for (qsizetype group = 0; group < graph.groups.size(); ++group) {
        const double width = area.width() / graph.groups.size();
        const QRectF place(area.left() + group * width, area.top(), width, area.height());
        DrawBars(painter, graph.groups[group].counts, place, high);
        if (group % every != 0)
            continue;
        const double middle = place.center().x();
        painter.setPen(QPen(Color::Muted, 0.8));
        painter.drawLine(QLineF(middle, area.bottom(), middle, area.bottom() + 3));
        painter.drawText(QRectF(middle - 40, area.bottom() + 3, 80, lineHeight), Qt::AlignCenter,
                         graph.groups[group].label);
    }
    painter.setPen(QPen(Color::Border, 0.8));
    painter.drawRect(area);
    DrawLegend(painter, graph, area.left());
    return picture;
}
