#pragma once

#include "Hospital.h"
#include "Paper.h"
#include "census/Census.h"
#include "census/frmPatientList.h"
#include "chart/RequestStatusPage.h"
#include "dialogs/frmReport.h"
#include "dialogs/frmSearch.h"
#include "platform/text/Formats.h"
#include "reports/ReportLists.h"
#include "window/frmReportViewer.h"

#include <QMenu>

// How a nurse gets at the station's reports

inline QString ListedName(Hospital &hospital, ReportType type)
{
    return hospital.Value(u"SELECT ReportName FROM STATION..tbNurse_ReportList WHERE ReportType = ?"_s, int(type));
}

inline void PickReport(frmPatientList &census, const QString &entry, Where where = Where::current())
{
    auto &menu = Find<QMenu>(census, u"mnuMainReports"_s);
    menu.popup({});
    Pick(menu, entry, where);
}

inline void ChooseReport(RequestStatusPage &page, const QString &name, Where where = Where::current())
{
    const auto &list = Find<ListGrid>(page, u"mshflexReports"_s);
    int row = 0;
    while (row < list.Count() && list.Text(row, 0) != name)
        ++row;
    Choose(page, u"mshflexReports"_s, row, where);
}

inline int CensusRow(frmPatientList &census, const QString &admission)
{
    const auto &list = Find<ListGrid>(census, u"mshPxList"_s);
    int row = 0;
    while (row < list.Count() && list.Record(row).Trimmed(CensusColumn::Admission) != admission)
        ++row;
    return row;
}

// Without days, the dialog's own today
inline void AnswerRange(QDate from = {}, QDate to = {}, Where where = Where::current())
{
    const auto answer = [=](QWidget &dialog) {
        if (from.isValid()) {
            Type(dialog, u"dtpFrom"_s, DateText(from));
            Type(dialog, u"dtpTo"_s, DateText(to));
        }
        Click(dialog, u"cmdOption_0"_s);
    };
    WhenAsked<frmReport>(answer, where);
}

// In a picker: the first row that the text finds
inline void AnswerPicker(const QString &text, Where where = Where::current())
{
    const auto answer = [=](QWidget &picker) {
        Type(picker, u"txtSearch"_s, text);
        Choose(picker, u"mshResult"_s, 0, where);
    };
    WhenAsked<frmSearch>(answer, where);
}
