#pragma once

#include "components/results/HeartForms.h"
#include "components/results/LabViewer.h"
#include "platform/grid/GridColumn.h"

#include <QColor>

struct Settings;

// What one list of results reads, shows and offers. The list itself is a ResultList.
struct ResultDepartment {
    using Field = std::function<QString(const Row &result)>;
    using Action = std::function<bool(const ResultViewing &viewing, const Row &result)>;    // false: it did not work

    // A label above the list
    struct Detail {
        QString caption;
        Field value;
    };

    // A box beside the list; its text may be RTF
    struct Reading {
        QString name;
        QString title;
        std::function<QString(Station &station, const Row &result)> text;
    };

    struct Button {
        enum Needs {
            NewPick,    // once it has shown a result, it waits for the nurse to pick a row again
            Selection,
            Nothing,    // always enabled; it has "runForAll", or does nothing on an empty list
        };

        QString name;
        QString caption;
        Needs needs = NewPick;
        Action run = {};
        std::function<void(const ResultViewing &viewing)> runForAll = {};
        bool changesList = false;
    };

    QString caption;    // of its tab
    QString name;       // of its list
    std::function<Result(Station &station, const QString &admission)> read;
    QList<GridColumn> columns;
    Field key;    // tells a result from the others, also after the list was read again
    QList<Detail> details = {};
    QList<Reading> readings = {};
    QList<Button> buttons = {};
    QString refreshName = {};    // without one there is no such button
    QString refreshCaption = u"Refresh"_s;
    Action chosen = {};    // on a double-click or Enter
    std::function<QColor(const Row &result)> background = {};
    bool keepsSelection = false;    // at Refresh
    bool startsOnFirstRow = false;
    bool isReadAtEachSwitch = false;    // to its tab, and back from a window that may have added a row
    bool asksPrintRight = true;
    bool hasLabTable = false;
    bool isLabTablePlain = false;    // it offers no graph, and is always printed as it stands
};

// What the heart station's list delivers, and which forms its results take
struct HeartTab {
    bool hasCodes;    // reader, form letter and echo classification
    HeartRules rules, packageRules;
};

// The twelve departments as far as the hospital shows them, or the one list of all results where it prefers that
QList<ResultDepartment> ResultDepartmentsOfChart(const Settings &settings);

// One by one, for a page that shows other departments or changes something about them
namespace ResultsOf {
ResultDepartment Xray(const Settings &settings);
ResultDepartment Ultrasound(const Settings &settings);
ResultDepartment CtScan(const Settings &settings);
ResultDepartment Mri();
ResultDepartment WomensCentre();
ResultDepartment Laboratory(LabPrintSwitches switches = LabPrintSwitches::Applied);
ResultDepartment HeartStation(const Settings &settings);
ResultDepartment HeartStation(const HeartTab &tab);
ResultDepartment PhysicalTherapy();
ResultDepartment NuclearMedicine();
ResultDepartment Pulmonary(const Settings &settings);
ResultDepartment Neurology();
ResultDepartment Glucose();
ResultDepartment AllDepartments();
}
