#include "frmNurseMonitorProtocol.h"

#include "nursing/VitalSigns.h"

#include <QPushButton>

frmNurseMonitorProtocol::frmNurseMonitorProtocol(Station &station, QWidget *parent)
    : ListWindow(station, parent, u"Nurse Monitoring Protocol"_s, u"No patient is monitored by a protocol"_s)
{
    setWindowFlag(Qt::WindowCloseButtonHint, false);
    for (QPushButton *refreshOrClose : findChildren<QPushButton *>())
        refreshOrClose->hide();
    List().SetColumns({{ProtocolColumn::RoomAndName, {}, ColumnStyle::Rest},
                       {ProtocolColumn::Protocol},
                       {ProtocolColumn::LastReading}});
    AddButton(u"cmdOk"_s, u"&Ok"_s, [this] { accept(); });
    On(&List(), &ListGrid::Chosen, [this] { accept(); });
    Load();
    SetNote(u"Rec. No. %1"_s.arg(Count()));
}

Result frmNurseMonitorProtocol::Read()
{
    return GetProtocolPatients(m_station);
}

QString frmNurseMonitorProtocol::ProtocolPatientKey() const
{
    const auto patient = Selected();
    return patient ? patient->Text(ProtocolColumn::Admission) : QString();
}

QString PickProtocolPatient(Station &station, QWidget *parent)
{
    frmNurseMonitorProtocol list(station, parent);
    list.exec();
    return list.ProtocolPatientKey();
}
