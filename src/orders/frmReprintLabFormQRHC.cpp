#include "frmReprintLabFormQRHC.h"

#include "LabRequestForm.h"
#include "platform/Database.h"
#include "platform/Messages.h"

namespace {

enum Column {
    Code,
    Description,
    ChargeSlip,
    Charged,
    Section,
    Type,
    Specimen,
    Dialysis,
    Transplant,
    RequestNumber,
    Nurse,
    NurseId
};

}

frmReprintLabFormQRHC::frmReprintLabFormQRHC(Station &station, const Patient &patient, QWidget *parent)
    : ListWindow(station, parent, u"List of Posted Laboratory Exams (With no result)"_s,
                 u"No laboratory examination waits for a result"_s),
      m_patient(patient)
{
    List().SetColumns({{Code, u"CODE"_s, 7},
                       {Description, u"DESCRIPTION"_s, 24},
                       {ChargeSlip, u"CHARGE SLIP"_s, 13},
                       {Charged, u"CHARGE DATE/TIME"_s, 21},
                       {Section, u"SECTION"_s, 9},
                       {Type, u"TYPE"_s, 6},
                       {Specimen, u"SPECIMEN"_s, 10},
                       {Dialysis, u"DIALYSIS"_s, 9},
                       {Transplant, u"TRANSPLANT"_s, 13},
                       {RequestNumber, u"REQUESTNUM"_s, 14},
                       {Nurse, u"NURSE"_s, 15},
                       {NurseId, u"CNURSE"_s, 9}});
    SetKey(RequestNumber);
    AddButton(u"cmdOption_0"_s, u"Re&print"_s, [this] { Reprint(); });
    Attempt([this] { Load(); });
}

Result frmReprintLabFormQRHC::Read()
{
    return m_station.database.Call(u"STATION..sp_Nurse_Get_LaboratoryExamPosted"_s, m_patient.admission, m_station.id,
                                   u""_s, u"0"_s);
}

void frmReprintLabFormQRHC::Reprint()
{
    const auto picked = Selected();
    const QString slip = picked ? picked->Trimmed(ChargeSlip) : QString();
    const LabRequestForm form = slip.isEmpty() ? LabRequestForm() : FindPostedForm(m_station, m_patient, slip);
    if (form.exams.isEmpty())
        return Tell(this, u"There is no laboratory request to reprint."_s);
    PrintReport(m_station, this, PrepareForm(m_station, m_patient, form, u"LabRequestForm_Reprint"_s));
}
