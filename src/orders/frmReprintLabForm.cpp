#include "frmReprintLabForm.h"

#include "LabReprints.h"
#include "platform/messages/Messages.h"
#include "startup/ActingUser.h"

frmReprintLabForm::frmReprintLabForm(Station &station, const Patient &patient, QWidget *parent)
    : ListWindow(station, parent, u"List of Requested Laboratory Exams - "_s + patient.name,
                 u"No laboratory examination was requested here"_s),
      m_patient(patient)
{
    NamePatient(patient);
    List().SetColumns({{u"Code", u"Code"_s},
                       {u"Description", u"Description"_s, ColumnStyle::Rest},
                       {u"Requestdate", u"Request Date"_s},
                       {u"RequestedBy", u"Requested By"_s},
                       {u"Section", u"Section"_s},
                       {u"Type", u"Type"_s},
                       {u"Specimen", u"Specimen"_s},
                       {u"Remarks", u"Remarks"_s, ColumnStyle::Wrapped}});
    List().SetKey(u"RequestNum");
    List().SetStartRow(ListGrid::StartRow::None);
    AddButton(u"cmdOption_0"_s, u"&Reprint"_s, [this] { Reprint(); });
    Attempt([this] { Load(); });
}

Result frmReprintLabForm::Read()
{
    return ListLabRequests(m_station, m_patient);
}

void frmReprintLabForm::Paint(int row, const Row &exam)
{
    List().SetText(row, u"Type", PriorityText(exam.Trimmed(u"Type") == u"Y"));
}

void frmReprintLabForm::Reprint()
{
    const auto picked = Selected();
    if (!picked)
        return Tell(this, u"No laboratory exams was selected."_s);
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user)
        return;
    const LabRequestForm form = FindPrintedForm(m_station, m_patient, *picked, user->id);
    if (form.exams.isEmpty())
        return Tell(this, u"There is no laboratory request to reprint."_s);
    ShowReport(m_station, this, PrepareForm(m_station, m_patient, form), u"REPRINT LABORATORY REQUEST FORM"_s);
}
