#include "frmNurseMonitorProtocol.h"

#include "platform/Database.h"

#include <QPushButton>

namespace {

enum ProtocolColumn { RoomAndName, Admission, Protocol = 7, LastReading };

}

frmNurseMonitorProtocol::frmNurseMonitorProtocol(Station &station, QWidget *parent)
    : ListWindow(station, parent, u"Nurse Monitoring Protocol"_s, u"No patient is monitored by a protocol"_s)
{
    setWindowFlag(Qt::WindowCloseButtonHint, false);
    for (QPushButton *refreshOrClose : findChildren<QPushButton *>())
        refreshOrClose->hide();
    List().SetColumns({{RoomAndName, {}, ColumnStyle::Rest}, {Protocol}, {LastReading}});
    AddButton(u"cmdOk"_s, u"&Ok"_s, [this] { accept(); });
    On(&List(), &ListGrid::Chosen, [this] { accept(); });
    Load();
    SetNote(u"Rec. No. %1"_s.arg(Count()));
}

Result frmNurseMonitorProtocol::Read()
{
    return m_station.database.Call(u"STATION..sp_GetList_Patients_Protocol"_s, m_station.id,
                                   m_station.database.Now().toString(u"MM/dd/yyyy HH:mm"));
}

QString frmNurseMonitorProtocol::ProtocolPatientKey() const
{
    const auto patient = Selected();
    return patient ? patient->Text(Admission) : QString();
}

QString PickProtocolPatient(Station &station, QWidget *parent)
{
    frmNurseMonitorProtocol list(station, parent);
    list.exec();
    return list.ProtocolPatientKey();
}
