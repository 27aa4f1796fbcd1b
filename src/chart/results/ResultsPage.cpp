#include "ResultsPage.h"

#include "LabResultList.h"

#include <QTabBar>
#include <QTabWidget>
#include <QVBoxLayout>

ResultsPage::ResultsPage(Station &station, const Patient &patient, Mode mode, QWidget *parent)
    : ResultsPage(station, patient, mode, ResultDepartmentsOfChart(station.settings), parent)
{
}

ResultsPage::ResultsPage(Station &station, const Patient &patient, Mode mode,
                         const QList<ResultDepartment> &departments, QWidget *parent)
    : ChartPage(station, patient, mode, parent), m_tabs(new QTabWidget(this))
{
    m_tabs->setObjectName(u"tabSSTab2"_s);
    for (const ResultDepartment &department : departments) {
        m_tabs->addTab(department.hasLabTable ? new LabResultList(station, m_patient, department, m_tabs)
                                              : new ResultList(station, m_patient, department, m_tabs),
                       department.caption);
    }
    auto *page = new QVBoxLayout(this);
    page->setContentsMargins({});
    page->addWidget(m_tabs);
    On(m_tabs, &QTabWidget::currentChanged, [this] {
        if (CurrentList().Department().isReadAtEachSwitch)
            CurrentList().Load();
        else
            ReadIfUnread();
    });
}

void ResultsPage::Load()
{
    const bool isNewVisit = std::exchange(m_isNewVisit, false);
    if (isNewVisit) {
        const QSignalBlocker readsBelow(m_tabs);
        m_tabs->setCurrentIndex(0);
        if (!qobject_cast<const QTabBar *>(window()->focusWidget()))    // the arrow keys may be walking along the tabs
            CurrentList().setFocus();
    }
    for (int tab = 0; tab < m_tabs->count(); ++tab) {
        auto &list = static_cast<ResultList &>(*m_tabs->widget(tab));
        if (isNewVisit || list.Department().isReadAtEachSwitch)    // the chart may have stood open for hours
            list.MarkUnread();
    }
    ReadIfUnread();
}

void ResultsPage::ReloadFirstList()
{
    static_cast<ResultList &>(*m_tabs->widget(0)).LoadWithoutSelection();
}

// The nurse has gone to another page, unless the whole window went out of sight
void ResultsPage::hideEvent(QHideEvent *event)
{
    ChartPage::hideEvent(event);
    if (m_mode == Editable && !event->spontaneous() && window()->isVisible())
        m_isNewVisit = true;
}

ResultList &ResultsPage::CurrentList() const
{
    return static_cast<ResultList &>(*m_tabs->currentWidget());
}

void ResultsPage::ReadIfUnread()
{
    if (!CurrentList().IsLoaded())
        CurrentList().Load();
}
