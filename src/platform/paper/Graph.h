#pragma once

#include <QDateTime>
#include <QImage>

#include <optional>

// Counts side by side: in each group one bar for each series
struct BarGraph {
    struct Group {
        QString label;
        QList<int> counts;
    };

    QStringList series;    // their names, for the legend
    QList<Group> groups = {};
    QSize size = {720, 260};    // on the page
};

QImage DrawGraph(const BarGraph &graph);

// Numbers over time, on one scale
struct Graph {
    struct Point {
        QDateTime moment;
        double value = 0;
    };
    struct Curve {
        QList<Point> points;    // in any order
        QString name = {};      // for the legend
    };
    struct Band {
        double low = 0, high = 0;
    };
    // Ruled paper, on which further points can be drawn by hand
    struct Grid {
        QDate firstDay;
        int days = 0;
        int linesADay = 1;
        double low = 0, high = 0, step = 1;    // a value outside them widens the scale
    };

    QList<Curve> curves;
    std::optional<Band> band = {};    // shaded: where the values should lie
    std::optional<Grid> grid = {};    // without one the scale fits the points
    QSize size = {720, 190};          // on the page
};

// Three times as large as it is shown, so that it prints sharply. Curves differ by their dashes as well as by
// colour, for printers that have none. A null image when there is neither a point nor a grid.
QImage DrawGraph(const Graph &graph);
