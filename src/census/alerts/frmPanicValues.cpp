#include "frmPanicValues.h"

#include "components/LabViewer.h"
#include "platform/Database.h"

namespace {

enum Column {
    HospitalNumber,
    Admission,
    LastName,
    FirstName,
    MiddleName,
    Reference,
    Exam,
    PanicValue,
    ResultValue,
    Unit,
    ResultDate,
    RequestNumber
};

bool HasResult(const std::optional<Row> &value)
{
    return value && !value->Trimmed(RequestNumber).isEmpty() && !value->Trimmed(Reference).isEmpty();
}

}

frmPanicValues::frmPanicValues(Station &station, QWidget *parent)
    : ListWindow(station, parent, u"Laboratory Results with Panic Values"_s, u"No panic values"_s)
{
    List().SetColumns({{HospitalNumber, u"Hospital No."_s, 12},
                       {Admission, u"Adm. No."_s, 9},
                       {LastName, u"Lastname"_s, 15},
                       {FirstName, u"Firstname"_s, 14},
                       {MiddleName, u"Middlename"_s, 13},
                       {Reference, u"Ref. No."_s, 9},
                       {Exam, u"Exam"_s, 20},
                       {PanicValue, u"Panic Value"_s, 22},
                       {ResultValue, u"Result"_s, 8},
                       {Unit, u"Unit"_s, 9},
                       {ResultDate, u"Result Date"_s, 22}});
    resize(1260, height());
    SetKey(RequestNumber);
    m_view = AddButton(u"cmdViewResult"_s, u"&View Result"_s, [this] { View(*Selected()); });
    On(&List(), &ListGrid::CurrentChanged, [this] { AllowView(); });
    On(&List(), &ListGrid::Chosen, [this](int row) { View(List().Record(row)); });
    Attempt([this] { Load(); });
    AllowView();
}

Result frmPanicValues::Read()
{
    return m_station.database.Call(u"STATION..GetLBAbnormalResult"_s, m_station.id);
}

void frmPanicValues::Paint(int row, const Row &)
{
    List().SetAlarming(row, ResultValue);
}

void frmPanicValues::Load()
{
    ListWindow::Load();
    AllowView();
}

void frmPanicValues::AllowView()
{
    m_view->setEnabled(HasResult(Selected()));
}

void frmPanicValues::View(const Row &value)
{
    if (!HasResult(value))
        return;
    ShowLabResults(m_station, this,
                   {.HospitalNumber = value.Trimmed(HospitalNumber),
                    .IDNumber = value.Trimmed(Admission),
                    .CSNumber = value.Text(Reference),
                    .RequestNum = value.Text(RequestNumber),
                    .UserID = m_station.user.EmployeeCode,
                    .StationID = u"ER"_s,
                    .ERPanicValuePrint = true});
    Load();
}
