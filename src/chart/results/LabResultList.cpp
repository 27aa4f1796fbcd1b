#include "LabResultList.h"

#include "LabTableView.h"
#include "components/results/LabPrints.h"
#include "frmSelectLabExam.h"
#include "platform/grid/ListGrid.h"
#include "platform/messages/Messages.h"

#include <QPushButton>

LabResultList::LabResultList(Station &station, const Patient &patient, const ResultDepartment &department,
                             QWidget *parent)
    : ResultList(station, patient, department, parent), m_table(new LabTableView(this)),
      m_switch(AddButton(u"cmdTabular"_s, {})), m_print(AddButton(u"cmdPrintTab"_s, u"Print Tabular Format"_s))
{
    AddBesideList(m_table);
    setTabOrder(&List(), m_table);
    On(m_switch, &QPushButton::clicked, [this] { ShowTable(m_table->isHidden()); });
    On(m_print, &QPushButton::clicked, [this] { PrintTable(); });
    if (!department.isLabTablePlain)
        On(m_table, &LabTableView::Chosen, [this](int line) { OfferGraph(line); });
    ShowTable(false);
}

void LabResultList::ReadMore()
{
    m_table->Load([this] { return ReadLabTable(m_station, Admission()); });
}

// While the table is empty or could not be read, the list is shown in its place
void LabResultList::EnableButtons()
{
    const bool hasTable = IsLoaded() && !m_table->Table().lines.isEmpty();
    if (!hasTable && !IsLoading() && !m_table->isHidden())
        return ShowTable(false);
    ResultList::EnableButtons();
    m_switch->setEnabled(hasTable);
    m_print->setEnabled(!m_table->isHidden());
}

void LabResultList::ShowTable(bool isTable)
{
    List().setVisible(!isTable);
    m_table->setVisible(isTable);
    m_switch->setText(isTable ? u"View Complete List"_s : u"View Tabular Format"_s);
    EnableButtons();
}

// The results are read anew for the paper, which has also what has come since the table was shown
void LabResultList::OfferGraph(int line)
{
    const QString exam = m_table->Table().lines[line].examCodes.value(0);
    if (Ask(this, u"View Graph?"_s))
        Viewing().Show(LabGraphReport(ReadLabTable(m_station, Admission()), exam), labTableCaption);
}

void LabResultList::PrintTable()
{
    const ResultViewing viewing = Viewing();
    const bool isPlain = Department().isLabTablePlain;
    if (isPlain || !m_station.settings.HistoricalUseLabFormat) {
        viewing.Show(LabTableReport(viewing.patient, ReadLabTable(m_station, Admission())),
                     isPlain ? u"LABORATORY Result"_s : labTableCaption);
        return;
    }
    const auto range = AskDateRange(m_station, this, u"Enter Report Date for Historical Laboratory Result"_s);
    if (!range)
        return;
    if (m_station.settings.LabTabularSelection)
        frmSelectLabExam(viewing, *range).exec();
    else
        viewing.Show(LabHistoryReport(m_station, viewing.patient, *range, u""_s), labTableCaption);
}
