#include "frmReprintLabFormQRHC.h"

#include "LabReprints.h"
#include "platform/messages/Messages.h"

frmReprintLabFormQRHC::frmReprintLabFormQRHC(Station &station, const Patient &patient, QWidget *parent)
    : ListWindow(station, parent, u"List of Posted Laboratory Exams (With no result)"_s,
                 u"No laboratory examination waits for a result"_s),
      m_patient(patient)
{
    using namespace PostedExamColumn;
    NamePatient(patient);
    List().SetColumns({{Code, u"CODE"_s},
                       {Description, u"DESCRIPTION"_s, ColumnStyle::Rest},
                       {ChargeSlip, u"CHARGE SLIP"_s},
                       {Charged, u"CHARGE DATE/TIME"_s, ColumnStyle::Moment},
                       {Section, u"SECTION"_s},
                       {Type, u"TYPE"_s},
                       {Specimen, u"SPECIMEN"_s},
                       {Dialysis, u"DIALYSIS"_s},
                       {Transplant, u"TRANSPLANT"_s},
                       {RequestNumber, u"REQUESTNUM"_s},
                       {Nurse, u"NURSE"_s},
                       {NurseId, u"CNURSE"_s}});
    List().SetKey(RequestNumber);
    AddButton(u"cmdOption_0"_s, u"&Reprint"_s, [this] { Reprint(); });
    Attempt([this] { Load(); });
}

Result frmReprintLabFormQRHC::Read()
{
    return ListPostedLabExams(m_station, m_patient);
}

void frmReprintLabFormQRHC::Paint(int row, const Row &exam)
{
    if (const QDateTime charged = exam.Moment(PostedExamColumn::Charged); charged.isValid())
        List().SetText(row, PostedExamColumn::Charged, charged.toString(u"MM/dd/yyyy HH:mm:ss"));
}

void frmReprintLabFormQRHC::Reprint()
{
    const auto picked = Selected();
    const QString slip = picked ? picked->Trimmed(PostedExamColumn::ChargeSlip) : QString();
    const LabRequestForm form = slip.isEmpty() ? LabRequestForm() : FindPostedForm(m_station, m_patient, slip);
    if (form.exams.isEmpty())
        return Tell(this, u"There is no laboratory request to reprint."_s);
    PrintReport(m_station, this, PrepareForm(m_station, m_patient, form, u"LabRequestForm_Reprint"_s));
}
