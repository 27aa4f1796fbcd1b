#pragma once

#include "data/Rights.h"
#include "dialogs/ChartPage.h"

#include <QMap>
#include <QSet>
#include <QTabWidget>

#include <functional>

// One of the chart's main tabs: its page, who may open it, and when it is read
struct ChartTab {
    enum Reading { AtEachVisit, Once };
    using Maker = std::function<ChartPage *(Station &station, const Patient &patient, QWidget *parent)>;

    QString caption;
    Reading reading;
    Maker make;
    std::optional<NurseRight> right = {};
    QString refusal = {};              // for those who lack the right
    bool needsPrerequisites = true;    // diagnosis, height and weight; the first tab never does
};

QList<ChartTab> ChartTabs(const Settings &settings);

// The chart's main tabs. A page is made and read when the nurse first goes there, so that a chart opens quickly.
class ChartPages : public Guarded<QTabWidget>
{
    Q_OBJECT

public:
    ChartPages(Station &station, const Patient &patient, const QList<ChartTab> &tabs, QWidget *parent);

    // Reads the page in front, unless something typed there would be lost
    void Read() { Read(currentIndex()); }
    void SetPatient(const Patient &patient);
    void FollowMove(const QString &room);
    void LetPagesScroll() { m_pagesScroll = true; }    // under their tabs; before the first is read
    void TakeKeys();                                   // puts the keyboard into the page in front

    // For another user. A tab that is refused now gives way to the first, and keeps what was typed there.
    void AskRightsAgain();

    // What the nurse accepts joins the order list, which then comes to the front
    void RequestLaboratoryExams(const QString &caption);

    bool HasUnsentOrders() const { return std::ranges::any_of(m_pages, &ChartPage::HasUnsentOrders); }

    // Each asks the nurse where there is something to ask. False: she stays in the chart.
    bool SendUnsentOrders();
    bool ConfirmDropUnsavedText();

Q_SIGNALS:
    void PatientChanged(const QString &saved);

private:
    void Enter(int tab);
    void Read(int tab);
    ChartPage &Page(int tab);

    const QList<ChartTab> m_tabs;
    Patient m_patient;
    QMap<int, ChartPage *> m_pages;    // those that were made
    QSet<int> m_read;
    QSet<int> m_refused;    // pages that were opened by another user, and that the present one may not see
    bool m_pagesScroll = false;
};
