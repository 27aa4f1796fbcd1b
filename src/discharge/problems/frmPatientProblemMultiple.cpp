#include "frmPatientProblemMultiple.h"

#include "PatientProblems.h"
#include "frmPatientProblem.h"
#include "platform/messages/Messages.h"
#include "startup/ActingUser.h"
#include "window/AfterSave.h"

frmPatientProblemMultiple::frmPatientProblemMultiple(Station &station, const Patient &patient, QWidget *parent)
    : ListWindow(station, parent, u"Patient Problems"_s, u"No problem is recorded"_s), m_patient(patient)
{
    resize(620, 340);
    NamePatient(patient);
    List().SetColumns({{u"Description", {}, ColumnStyle::Rest}});
    List().SetKey(u"PPCode");
    AddButton(u"cmdButton_2"_s, u"&Add"_s, [this] { Add(); });
    AddRowButton(u"cmdButton_0"_s, u"&Delete"_s, [this](const Row &problem) { Delete(problem); });
    Attempt([this] { Load(); });
}

Result frmPatientProblemMultiple::Read()
{
    return GetPatientProblems(m_station, m_patient.admission);
}

void frmPatientProblemMultiple::Add()
{
    if (OpenWindow<frmPatientProblem>(m_patient, frmPatientProblem::Opener::ProblemList) == Accepted)
        List().SetCurrentRow(-1);    // the list then starts on its first row, the new one, which she may take back
    Load();
}

void frmPatientProblemMultiple::Delete(const Row &problem)
{
    if (!Ask(this, u"Do you really want to delete this patient problem?\n\n"_s + problem.Text(u"Description"),
             Answer::No)
        || !ConfirmActingUser(m_station, this, m_patient))
        return;
    DeletePatientProblem(m_station, m_patient.admission, problem.Text(u"PPCode"));
    Tell(this, u"Successfully Deleted"_s, Icon::Information, u"Information"_s);
    AfterSave(
        m_station, this, [this] { Load(); }, u"The problem was deleted."_s);
}
