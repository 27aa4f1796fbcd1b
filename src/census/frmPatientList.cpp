#include "frmPatientList.h"

#include "platform/Database.h"
#include "ui_frmPatientList.h"

frmPatientList::frmPatientList(Station &station)
    : Guarded<QMainWindow>(station), m_ui(std::make_unique<Ui::frmPatientList>())
{
    m_ui->setupUi(this);
    setWindowTitle(u"Quorvin %1 - Patient List ( %2 )"_s.arg(QApplication::applicationVersion(), station.name));
    m_ui->mshPxList->SetColumns({{{}, 0}, {u"ADM. #"_s, 9}, {u"LastName"_s, 18}, {u"FirstName"_s, 18}, {u"MiddleName"_s, 14},
                                 {u"Admission Date"_s, 22}, {u"Discharged Date"_s, 0}, {u"Billing Date"_s, 22}, {u"Room ID"_s, 8},
                                 {u"Birth Date"_s, 11}, {u"Sex"_s, 4}, {u"Hosp. #"_s, 9}, {u"Attending Doctor"_s, 24}}, 1);
    Attempt([this] { LoadPatientList(); });
}

frmPatientList::~frmPatientList() = default;

void frmPatientList::LoadPatientList()
{
    m_ui->mshPxList->SetRows(m_station.database.Call(u"STATION..sp_Nurse_PatientList_New"_s, m_station.id), u"IDNum"_s);
}

void frmPatientList::closeEvent(QCloseEvent *event)
{
    event->accept();
    Q_EMIT Closed();
}
