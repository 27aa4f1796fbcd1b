#include "frmDocOrders.h"

#include "frmDocCompliance.h"
#include "platform/Database.h"

namespace {

enum Column { OrderDate, AdmNum, HospNum, PatientName, DocOrder, Room, Doctor, TransNum };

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
                       {Doctor, u"Doctor"_s}});
    List().SetKey(TransNum);
    On(&List(), &ListGrid::Chosen, [this](int row) { Open(List().Record(row)); });
    Attempt([this] { Load(); });
}

Result frmDocOrders::Read()
{
    return m_station.database.Call(u"STATION..Nurse_Get_DoctorOrders"_s, m_station.id);
}

void frmDocOrders::Open(const Row &order)
{
    frmDocCompliance compliance(m_station,
                                {.TransNum = order.Text(TransNum),
                                 .AdmNum = order.Text(AdmNum),
                                 .HospNum = order.Text(HospNum),
                                 .PatientName = order.Text(PatientName),
                                 .Room = order.Text(Room),
                                 .Doctor = order.Text(Doctor),
                                 .DocOrder = order.Text(DocOrder)},
                                this);
    compliance.exec();
    Load();
}
