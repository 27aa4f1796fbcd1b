#include "frmDocOrders.h"

#include "DoctorOrders.h"
#include "frmDocCompliance.h"

using namespace DoctorOrderColumn;

namespace {

constexpr QColor answered(128, 255, 128);

}

frmDocOrders::frmDocOrders(Station &station, QWidget *parent)
    : ListWindow(station, parent, u"Doc Orders"_s, u"No doctors' orders"_s)
{
    List().SetColumns({{OrderDate, u"Ordered"_s},
                       {AdmNum, u"Adm. No."_s},
                       {HospNum, u"Hosp. No."_s},
                       {PatientName, u"Patient Name"_s},
                       {DocOrder, u"Doctor's Order"_s, ColumnStyle::Wrapped},
                       {Room, u"Room"_s},
                       {DoctorName, u"Doctor"_s}});
    List().SetKey(TransNum);
    List().SetNameColumn(PatientName, AdmNum);
    SetNote(u"Double-click an order to answer it."_s);
    AddLegend(u"Answered"_s, answered);
    On(&List(), &ListGrid::Chosen, [this](int row) { Open(List().Record(row)); });
    Attempt([this] { Load(); });
}

Result frmDocOrders::Read()
{
    return GetDoctorOrders(m_station);
}

void frmDocOrders::Paint(int row, const Row &order)
{
    if (!order.Trimmed(Author).isEmpty())
        List().SetRowBackground(row, answered);
}

void frmDocOrders::Open(const Row &order)
{
    frmDocCompliance(m_station, order, this).exec();
    Load();
}
