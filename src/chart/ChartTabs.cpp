#include "ChartTabs.h"

#include "ClinicalSummaryPage.h"
#include "RequestStatusPage.h"
#include "chart/notes/NursesNotesPage.h"
#include "chart/profile/PatientProfilePage.h"
#include "chart/results/ResultsPage.h"
#include "chart/vitals/VitalSignsPage.h"
#include "data/Account.h"
#include "data/Rights.h"
#include "dialogs/frmMessage.h"
#include "orders/OrderEntryPage.h"
#include "orders/schedules/OperationSchedulePage.h"
#include "platform/boxes/NumberEdit.h"
#include "platform/keys/Keys.h"
#include "platform/look/WorkArea.h"
#include "window/KeyFilters.h"

#include <QPlainTextEdit>
#include <QPushButton>
#include <QRegularExpression>
#include <QScopeGuard>
#include <QScrollArea>
#include <QVBoxLayout>

namespace {

template <typename Page>
ChartPage *Make(Station &station, const Patient &patient, QWidget *parent)
{
    return new Page(station, patient, ChartPage::Editable, parent);
}

}

QList<ChartTab> ChartTabs(const Settings &settings)
{
    return {
        {.caption = u"&Send Requests"_s, .reading = ChartTab::Once, .make = Make<OrderEntryPage>},
        {.caption = u"Nurses Activity Request"_s, .reading = ChartTab::AtEachVisit, .make = Make<RequestStatusPage>},
        {.caption = u"&View  Results"_s,
         .reading = ChartTab::AtEachVisit,
         .make = Make<ResultsPage>,
         .right = NurseRight::ViewResults,
         .refusal = u"Sorry, you don't have access right to View Results."_s},
        {.caption = settings.ShowInOutFluid ? u"Vita&l Signs / Fluid (In && Out)"_s : u"Vita&l Signs"_s,
         .reading = ChartTab::AtEachVisit,
         .make = Make<VitalSignsPage>},
        {.caption = u"&Nurses Notes"_s, .reading = ChartTab::AtEachVisit, .make = Make<NursesNotesPage>},
        {.caption = settings.IsSite(Site::TOLBX) ? u"Patient Assessment"_s : u"Patient Pro&file"_s,
         .reading = ChartTab::AtEachVisit,
         .make = Make<PatientProfilePage>,
         .right = NurseRight::PatientProfile,
         .refusal = u"Sorry, you don't have access right for Patient Profile."_s},
        {.caption = u"&Clinical Summary"_s, .reading = ChartTab::Once, .make = Make<ClinicalSummaryPage>},
        {.caption = u"Schedule Operation"_s,
         .reading = ChartTab::Once,
         .make = Make<OperationSchedulePage>,
         .right = NurseRight::ScheduleOperation,
         .refusal = u"Sorry, you don't have access right to Schedule Operation."_s},
    };
}

ChartPages::ChartPages(Station &station, const Patient &patient, const QList<ChartTab> &tabs, QWidget *parent)
    : Guarded<QTabWidget>(station, parent), m_tabs(tabs), m_patient(patient)
{
    setObjectName(u"tabSSTab1"_s);
    for (const ChartTab &tab : tabs) {
        auto *place = new QWidget(this);
        new QVBoxLayout(place);
        addTab(place, tab.caption);
    }
    On(this, &QTabWidget::currentChanged, [this](int tab) { Enter(tab); });
    OnPageTurned(*this, [this] { TakeKeys(); });
}

void ChartPages::SetPatient(const Patient &patient)
{
    m_patient = patient;
    for (ChartPage *page : std::as_const(m_pages))
        page->SetPatient(patient);
}

void ChartPages::FollowMove(const QString &room)
{
    for (ChartPage *page : std::as_const(m_pages))
        page->FollowMove(room);
}

void ChartPages::Enter(int tab)
{
    auto goBack = qScopeGuard([this] { setCurrentIndex(0); });    // refused, or the check has failed
    const auto right = m_tabs[tab].right;
    if (tab > 0 && m_tabs[tab].needsPrerequisites
        && TellIfRefused(this, CheckTransactionPrerequisites(m_station, m_patient)))
        return;
    if (right && !HasNurseRight(m_station, *right)) {
        setCurrentIndex(0);    // before the message, since the tab may show a page that another user has opened
        return Tell(this, m_tabs[tab].refusal);
    }
    goBack.dismiss();
    m_refused.remove(tab);
    Read(tab);
}

// The page's first box gets the keyboard. But where something typed waits to be saved, the nurse types on in the box
// that she was in.
void ChartPages::TakeKeys()
{
    const ChartPage *page = m_pages.value(currentIndex());
    if (!page)
        return;
    if (QWidget *box = page->focusWidget(); TakesTyping(box) && page->HasUnsavedText())
        box->setFocus();    // Qt does so only when the page before had the keyboard, and not when the tabs had it
    const QWidget *present = window()->focusWidget();
    const bool wasTyping = page->isAncestorOf(present) && TakesTyping(present);
    if (!wasTyping || !(page->HasUnsavedText() || qobject_cast<const QPlainTextEdit *>(present))) {
        QWidget *proxy = page->focusProxy();
        QWidget *first = TakesTyping(proxy) || qobject_cast<const QPushButton *>(proxy) ? proxy : FirstEntry(*page);
        if (!first)
            tabBar()->setFocus();
        else if (!page->isAncestorOf(present) || TakesTyping(first) || qobject_cast<const QPushButton *>(present))
            first->setFocus();
    }
    // What she types next replaces a stored value
    if (auto *number = qobject_cast<NumberEdit *>(window()->focusWidget()); number && !number->isModified())
        number->selectAll();
}

void ChartPages::AskRightsAgain()
{
    const int open = currentIndex();
    auto goBack = qScopeGuard([this] { setCurrentIndex(0); });    // refused, or the check has failed
    for (const int tab : m_pages.keys()) {
        if (m_tabs[tab].right)
            m_refused.insert(tab);
    }
    m_refused.removeIf([this](int tab) { return HasNurseRight(m_station, *m_tabs[tab].right); });
    if (!m_refused.contains(open))
        return goBack.dismiss();
    setCurrentIndex(0);
    Tell(this, m_tabs[open].refusal);
}

void ChartPages::Read(int tab)
{
    ChartPage &page = Page(tab);
    if ((page.HasUnsavedText() && !page.KeepsTypedText())
        || (m_tabs[tab].reading == ChartTab::Once && m_read.contains(tab)))
        return;
    page.Load();
    m_read.insert(tab);
}

ChartPage &ChartPages::Page(int tab)
{
    if (ChartPage *made = m_pages.value(tab))
        return *made;
    ChartPage *page = m_tabs[tab].make(m_station, m_patient, widget(tab));
    widget(tab)->layout()->addWidget(page);
    if (m_pagesScroll)
        ScrollInPlace(*page)->show();
    page->show();    // at once, so that it can take the keys
    IgnoreApostrophes(page);
    connect(page, &ChartPage::PatientChanged, this, &ChartPages::PatientChanged, Qt::QueuedConnection);
    m_pages.insert(tab, page);
    return *page;
}

void ChartPages::RequestLaboratoryExams(const QString &caption)
{
    Department laboratory = Laboratory();
    laboratory.requestCaption = caption;
    if (auto *orders = qobject_cast<OrderEntryPage *>(&Page(0)); orders && orders->SearchExams(laboratory))
        setCurrentIndex(0);
}

bool ChartPages::SendUnsentOrders()
{
    for (const auto &[tab, page] : m_pages.asKeyValueRange()) {
        if (!page->HasUnsentOrders() || !AskToSendOrders(m_station, this))
            continue;
        setCurrentIndex(tab);
        if (!page->SendOrders())
            return false;
    }
    return true;
}

bool ChartPages::ConfirmDropUnsavedText()
{
    static const QRegularExpression mnemonic(u"&(?!&)"_s);    // "&&" stands for the sign itself
    for (const auto &[tab, page] : m_pages.asKeyValueRange()) {
        if (!page->HasUnsavedText())
            continue;
        const QSignalBlocker readsNothing(this);
        if (!m_refused.contains(tab))
            setCurrentIndex(tab);
        if (!Ask(this,
                 u"The entries on %1 are not saved and will be lost. Continue?"_s.arg(
                     QString(m_tabs[tab].caption).remove(mnemonic)),
                 Answer::No))
            return false;
    }
    return true;
}
