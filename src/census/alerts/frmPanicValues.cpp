#include "frmPanicValues.h"

#include "Notices.h"
#include "components/results/LabViewer.h"
#include "platform/look/Theme.h"

namespace {

constexpr QColor everyOtherRow(197, 226, 254);
constexpr QColor currentRow(159, 204, 242);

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
    List().SetColumns({{HospitalNumber, u"Hospital No."_s},
                       {Admission, u"Adm. No."_s},
                       {LastName, u"Lastname"_s},
                       {FirstName, u"Firstname"_s},
                       {MiddleName, u"Middlename"_s},
                       {Reference, u"Ref. No."_s},
                       {Exam, u"Exam"_s, ColumnStyle::Wrapped},
                       {PanicValue, u"Panic Value"_s},
                       {ResultValue, u"Result"_s, ColumnStyle::Number},
                       {Unit, u"Unit"_s},
                       {ResultDate, u"Result Date"_s}});
    List().SetKey(RequestNumber);
    List().SetNameColumn(LastName, Admission);
    m_view = AddButton(u"cmdViewResult"_s, u"&View Result"_s, [this] { View(Selected().value()); });
    On(&List(), &ListGrid::CurrentChanged, [this] {
        AllowView();
        PaintRows();
    });
    On(&List(), &ListGrid::Chosen, [this](int row) { View(List().Record(row)); });
    Attempt([this] { Load(); });
}

Result frmPanicValues::Read()
{
    return GetPanicValues(m_station);
}

void frmPanicValues::Paint(int row, const Row &)
{
    List().SetAlarming(row, ResultValue);
}

// The current row has the strongest colour, or the light blue one beside it would be taken for it
void frmPanicValues::PaintRows()
{
    for (int row = 0; row < List().Count(); ++row) {
        const QColor &color = row % 2 == 0 ? Color::Paper : everyOtherRow;
        List().SetRowBackground(row, row == List().CurrentRow() ? currentRow : color);
    }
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
                    .ERPanicValuePrint = true,
                    .listedName = u"%1, %2 %3"_s.arg(value.Trimmed(LastName), value.Trimmed(FirstName),
                                                     value.Trimmed(MiddleName))});
    Load();
}
