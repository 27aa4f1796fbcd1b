#pragma once

#include "FailOn.h"
#include "Hospital.h"
#include "Nurse.h"
#include "Paper.h"
#include "chart/results/ResultsPage.h"
#include "window/frmReportViewer.h"

#include <QTabBar>
#include <QTabWidget>
#include <QTest>

// The results page of the patient who has some from every department, as the chart opens it
struct Results : ResultsPage {
    explicit Results(Hospital &hospital, const QString &user = u"NURSE1"_s)
        : ResultsPage(hospital.Station(u"3W"_s, user), hospital.Patient(Trial::WithResults), Editable, nullptr)
    {
        // Two numbers of hers were merged, and these departments keep the old one
        hospital.Inside().Query(
            u"UPDATE LABORATORY..tbLabLogBook SET HospNum = '400001'; "
            "UPDATE STATION..tbNurseCommunicationFile SET HospNum = '400001' WHERE RevenueID = 'NE'"_s);
        resize(1120, 470);
        show();
        Load();
    }

    ListGrid &List(const QString &name) { return Find<ListGrid>(*this, name); }
    bool IsEnabled(const QString &name) { return Find(*this, name)->isEnabled(); }
    Station &Workstation() { return m_station; }

    // Goes to the tab of that list
    ListGrid &Open(const QString &list)
    {
        auto &tabs = Find<QTabWidget>(*this, u"tabSSTab2"_s);
        const QRect tab = tabs.tabBar()->tabRect(tabs.indexOf(List(list).parentWidget()));
        QTest::mouseClick(tabs.tabBar(), Qt::LeftButton, {}, tab.center());
        return List(list);
    }

    // Clicks the first row that has the text in one of its first columns
    void Pick(const QString &list, const QString &text, Where where = Where::current())
    {
        ListGrid &grid = Open(list);
        for (int row = 0; row < grid.Count(); ++row) {
            for (int column = 0; column < 4; ++column) {
                if (grid.Record(row).Text(column).contains(text))
                    return ClickRow(*this, list, row, where);
            }
        }
        Fail(u"No row with "_s + text, where);
    }
};

inline void ExpectPrintButton(bool isEnabled, bool prints = false)
{
    WhenAsked<frmReportViewer>([=](QWidget &viewer) {
        if (Find(viewer, u"cmdPrint"_s)->isEnabled() != isEnabled)
            Fail(u"The print button is wrong."_s);
        if (prints)
            Click(viewer, u"cmdPrint"_s);
        viewer.close();
    });
}
