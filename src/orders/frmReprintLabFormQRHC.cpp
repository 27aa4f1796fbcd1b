#include "frmReprintLabFormQRHC.h"

#include "LabRequestForm.h"
#include "platform/Database.h"
#include "platform/Messages.h"

frmReprintLabFormQRHC::frmReprintLabFormQRHC(Station &station, const Patient &patient, QWidget *parent)
    : ListWindow(station, parent, u"List of Posted Laboratory Exams (With no result)"_s, u"No laboratory examination waits for a result"_s),
      m_patient(patient)
{
    List().SetColumns({{u"CODE"_s, 7}, {u"DESCRIPTION"_s, 24}, {u"CHARGE SLIP"_s, 13}, {u"CHARGE DATE/TIME"_s, 21}, {u"SECTION"_s, 9},
                       {u"TYPE"_s, 6}, {u"SPECIMEN"_s, 10}, {u"DIALYSIS"_s, 9}, {u"TRANSPLANT"_s, 13}, {u"REQUESTNUM"_s, 14},
                       {u"NURSE"_s, 15}, {u"CNURSE"_s, 9}});
    SetKey(9);
    AddButton(u"cmdOption_0"_s, u"Re&print"_s, [this] { Reprint(); });
    Attempt([this] { Load(); });
}

Result frmReprintLabFormQRHC::Read()
{
    return m_station.database.Call(u"STATION..sp_Nurse_Get_LaboratoryExamPosted"_s, m_patient.admission, m_station.id, u""_s, u"0"_s);
}

void frmReprintLabFormQRHC::Reprint()
{
    const auto picked = Selected();
    const QString slip = picked ? picked->Trimmed(2) : QString();
    const LabRequestForm form = slip.isEmpty() ? LabRequestForm() : FindPostedForm(m_station, m_patient, slip);
    if (form.exams.isEmpty())
        return Tell(this, u"There is no laboratory request to reprint."_s);
    PrintReport(m_station, this, PrepareForm(m_station, m_patient, form, u"LabRequestForm_Reprint"_s));
}
