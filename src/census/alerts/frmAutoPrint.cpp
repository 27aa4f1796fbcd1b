#include "frmAutoPrint.h"

#include "platform/grid/ListGrid.h"
#include "platform/messages/Messages.h"
#include "platform/text/Formats.h"
#include "ui_frmAutoPrint.h"

frmAutoPrint::frmAutoPrint(Station &station, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmAutoPrint>())
{
    m_ui->setupUi(this);
    for (const VerifiedList &source : VerifiedLists()) {
        auto *list = new ListGrid(this);
        list->setObjectName(source.name);
        list->SetEmptyText(u"No results wait to be printed"_s);
        list->SetStartRow(ListGrid::StartRow::None);
        list->SetKey(VerifiedColumn::Request);
        // Typed letters find patients alone: a doctor's name would lead to a result of one of his patients
        list->SetNameColumn(VerifiedColumn::PatientName, VerifiedColumn::Admission);
        m_ui->tabViewResults->addTab(list, source.caption);
        m_tabs.append({source, list});
        On(list, &ListGrid::CurrentChanged, [this] { EnableButtons(); });
    }
    m_ui->lblStatus->hide();
    m_ui->pbarPrint->hide();

    On(m_ui->tabViewResults, &QTabWidget::currentChanged, [this] {
        if (!CurrentTab().isRead)
            Load(CurrentTab());
        EnableButtons();
    });
    On(m_ui->cmdPrint, &QPushButton::clicked, [this] { PrintSelection(); });
    On(m_ui->cmdAll, &QPushButton::clicked, [this] { PrintAll(); });
    SetButtons(m_ui->cmdPrint, m_ui->cmdClose);
}

frmAutoPrint::~frmAutoPrint() = default;

int frmAutoPrint::exec()
{
    return LoadAutoPrintLists() ? Window::exec() : int(Rejected);
}

// A list that could not be read keeps its tab, where it says so
bool frmAutoPrint::LoadAutoPrintLists()
{
    for (Tab &tab : m_tabs)
        Load(tab);
    auto first = std::ranges::find_if(m_tabs, [](const Tab &tab) { return tab.list->Count() > 0; });
    if (first == m_tabs.end())
        first = std::ranges::find(m_tabs, false, &Tab::isRead);
    if (first == m_tabs.end()) {
        Tell(isVisible() ? this : parentWidget(), u"No results are available for printing."_s);
        return false;
    }
    const QSignalBlocker justRead(m_ui->tabViewResults);
    m_ui->tabViewResults->setCurrentWidget(first->list);
    first->list->setFocus();
    EnableButtons();
    return true;
}

void frmAutoPrint::Load(Tab &tab)
{
    ListGrid &list = *tab.list;
    tab.isRead = Attempt([&] {
        list.Load([&] { return ReadVerifiedResults(m_station, tab.source); });
        for (int row = 0; row < list.Count(); ++row)
            list.SetText(row, VerifiedColumn::Verified,
                         DateTimeText(list.Record(row).Moment(VerifiedColumn::Verified)));
    });

    // Qt would leave a tab that is disabled, and a second "Print All" would then print another department's results
    QTabWidget &tabs = *m_ui->tabViewResults;
    const QSignalBlocker stays(tabs);
    const int current = tabs.currentIndex();
    tabs.setTabEnabled(tabs.indexOf(&list), !tab.isRead || list.Count() > 0);
    tabs.setCurrentIndex(current);
    EnableButtons();
}

frmAutoPrint::Tab &frmAutoPrint::CurrentTab()
{
    return m_tabs[m_ui->tabViewResults->currentIndex()];
}

void frmAutoPrint::EnableButtons()
{
    m_ui->cmdPrint->setEnabled(CurrentTab().list->CurrentRow() >= 0);
}

void frmAutoPrint::PrintSelection()
{
    Tab &tab = CurrentTab();
    const auto result = tab.list->Selected();
    if (!result)
        return;
    setCursor(Qt::WaitCursor);
    Attempt([&] { PrintVerifiedResult(m_station, this, tab.source, *result, PrintRun::Selection); });
    unsetCursor();
    if (tab.source.section) {
        Load(tab);
        tab.list->setFocus();    // where the nurse types the next name, and not on Close
    } else if (!LoadAutoPrintLists()) {
        accept();
    }
}

// The window is painted between the prints but takes no clicks, so that nothing can change the list under the run
void frmAutoPrint::PrintAll()
{
    const Tab &tab = CurrentTab();
    setCursor(Qt::WaitCursor);
    m_ui->pbarPrint->setRange(0, tab.list->Count());
    m_ui->pbarPrint->setValue(0);
    m_ui->lblStatus->show();
    m_ui->pbarPrint->show();
    for (int row = 0; row < tab.list->Count(); ++row) {
        const Row result = tab.list->Record(row);
        tab.list->SetCurrentRow(row);
        m_ui->lblStatus->setText(u"Printing :  %1's %2 result."_s.arg(result.Text(VerifiedColumn::PatientName),
                                                                      result.Text(VerifiedColumn::Exam)));
        m_ui->pbarPrint->setValue(row + 1);
        layout()->activate();
        repaint();
        Attempt([&] { PrintVerifiedResult(m_station, this, tab.source, result, PrintRun::All); });
    }
    m_ui->lblStatus->hide();
    m_ui->pbarPrint->hide();
    unsetCursor();
    if (!LoadAutoPrintLists())
        accept();
}
