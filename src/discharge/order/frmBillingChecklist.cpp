#include "frmBillingChecklist.h"

#include "StoredOrder.h"

frmBillingChecklist::frmBillingChecklist(Station &station, const Patient &patient, QWidget *parent)
    : ListWindow(station, parent, u"Billing Checklist"_s, u"Nothing to show"_s), m_admission(patient.admission)
{
    resize(640, 440);
    NamePatient(patient);
    List().SetColumns(
        {{u"Item", u"Item"_s, ColumnStyle::Rest}, {u"Done", u"Done"_s, ColumnStyle::Mark}, {u"DoneDate", u"Date"_s}});
    Load();
}

Result frmBillingChecklist::Read()
{
    return ReadBillingChecklist(m_station, m_admission);
}

void frmBillingChecklist::Paint(int row, const Row &step)
{
    List().SetText(row, u"Done", step.Flag(u"Done") ? u"Yes"_s : u"No"_s);
}
