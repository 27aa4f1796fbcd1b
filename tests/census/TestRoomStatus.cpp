#include "AtCommit.h"
#include "Hospital.h"
#include "ListRows.h"
#include "Nurse.h"
#include "SignAs.h"
#include "census/Census.h"
#include "census/frmPatientList.h"
#include "census/rooms/frmRoomStatus.h"
#include "census/rooms/frmUpdateRoom.h"

#include <QComboBox>
#include <QTest>

class TestRoomStatus : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void ChangesTheStatusOfAFreeRoom();
    void SaysWhenAnotherStatusWasStoredMeanwhile();
    void ARoomMayLeaveTheListWithItsStatus();
    void HousekeepingKeepsItsOwnStatus();
    void TheTrialRoomsHoldOneSexAndNoMoreThanTheirBeds();
    void TheCensusListsTheMaintainedRooms();
};

void TestRoomStatus::ChangesTheStatusOfAFreeRoom()
{
    Hospital hospital;
    // The catalogue's IDs have a gap
    hospital.Inside().Query(u"DELETE FROM BUILD_FILE..tbCoRoomStatus WHERE StatusID = '2'"_s);
    frmRoomStatus window(hospital.Station(), nullptr);
    auto &list = Find<ListGrid>(window, u"grdList"_s);
    const int room = RowWith(window, u"grdList"_s, 1, u"314"_s);
    WhenAsked<frmUpdateRoom>([&](QWidget &update) {
        auto &status = Find<QComboBox>(update, u"cboStatus"_s);
        QCOMPARE(status.currentText(), u"For Cleaning"_s);
        status.setCurrentIndex(-1);
        ExpectMessage(u"Please select room status."_s);
        Click(update, u"cmdOption"_s);
        status.setCurrentIndex(status.findText(u"Defective"_s));
        ChangeAtCommit(hospital, u"UPDATE PATIENT_DATA..tbPatient SET RoomID = '314' WHERE RoomID = '301'"_s);
        SignAs();
        ExpectMessage(u"Room 314 has no free bed any more."_s);
        Click(update, u"cmdOption"_s);
        hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET RoomID = '301' WHERE RoomID = '314'"_s);
        ProveSave(hospital, update, [&] {
            SignAs();
            ExpectMessage(u"Room status successfully updated."_s);
            Click(update, u"cmdOption"_s);
        });
    });
    Choose(window, u"grdList"_s, room);
    QCOMPARE(hospital.Value(u"SELECT RoomStatusID FROM BUILD_FILE..tbCoRoom WHERE RoomID = '314'"_s), u"5"_s);
    QTRY_COMPARE(list.Text(room, 6), u"Defective"_s);
    QCOMPARE(list.CurrentRow(), room);

    WhenAsked<frmUpdateRoom>([](QWidget &update) {
        QVERIFY(!Find(update, u"cboStatus"_s)->isEnabled() && !Find(update, u"cmdOption"_s)->isEnabled());
        Click(update, u"cmdClose"_s);
    });
    Choose(window, u"grdList"_s, RowWith(window, u"grdList"_s, 1, u"302"_s));    // has no bed left
    Click(window, u"cmdClose"_s);
}

void TestRoomStatus::SaysWhenAnotherStatusWasStoredMeanwhile()
{
    Hospital hospital;
    frmRoomStatus window(hospital.Station(), nullptr);
    WhenAsked<frmUpdateRoom>([&](QWidget &update) {
        hospital.Inside().Query(u"UPDATE BUILD_FILE..tbCoRoom SET RoomStatusID = '5' WHERE RoomID = '314'"_s);
        SignAs();
        ExpectMessage(u"Status: Defective"_s);
        Click(update, u"cmdOption"_s);
    });
    Choose(window, u"grdList"_s, RowWith(window, u"grdList"_s, 1, u"314"_s));
    QCOMPARE(hospital.Value(u"SELECT RoomStatusID FROM BUILD_FILE..tbCoRoom WHERE RoomID = '314'"_s), u"5"_s);
}

void TestRoomStatus::ARoomMayLeaveTheListWithItsStatus()
{
    Hospital hospital;
    hospital.Inside().Define(
        u"CREATE PROCEDURE sp_Nurse_LoadRooms @StationID varchar(6) AS SELECT '' AS A, RoomID, StationID, Capacity, "
        "Capacity AS BedsLeft, RoomRate, '' AS Status, Accomodation, Amenities, RoomStatusID FROM BUILD_FILE..tbCoRoom "
        "WHERE StationID = @StationID AND RoomStatusID <> '4'"_s,
        u"STATION"_s);
    frmRoomStatus window(hospital.Station(), nullptr);
    WhenAsked<frmUpdateRoom>([](QWidget &update) {
        auto &status = Find<QComboBox>(update, u"cboStatus"_s);
        status.setCurrentIndex(status.findText(u"Closed"_s));
        SignAs();
        ExpectMessage(u"Room status successfully updated."_s);
        Click(update, u"cmdOption"_s);
    });
    Choose(window, u"grdList"_s, RowWith(window, u"grdList"_s, 1, u"314"_s));
    QCOMPARE(hospital.Value(u"SELECT RoomStatusID FROM BUILD_FILE..tbCoRoom WHERE RoomID = '314'"_s), u"4"_s);
}

void TestRoomStatus::HousekeepingKeepsItsOwnStatus()
{
    Hospital hospital;
    hospital.SetSite(Site::QRHC);
    Station &station = hospital.Station();
    frmRoomStatus window(station, nullptr);
    auto &list = Find<ListGrid>(window, u"grdList"_s);
    const int room = RowWith(window, u"grdList"_s, 0, u"303"_s);
    for (const auto &[status, stored] : {std::pair(u"For Cleaning"_s, u""_s),
                                         {u"Closed"_s, u"0"_s},
                                         {u"Defective"_s, u"2"_s},
                                         {u"Cleaned"_s, u"1"_s}}) {
        WhenAsked<frmUpdateRoom>([&](QWidget &update) {
            QCOMPARE(TextOf(update, u"lblDescription_1"_s), u"3W"_s);
            auto &box = Find<QComboBox>(update, u"cboStatus"_s);
            QCOMPARE(box.currentText(), list.Text(room, 1));
            box.setCurrentIndex(box.findText(status));
            SignAs(u"NURSE2"_s);
            ExpectMessage(u"Room status successfully updated."_s);
            Click(update, u"cmdOption"_s);
        });
        Choose(window, u"grdList"_s, room);
        QCOMPARE(hospital.Value(
                     u"SELECT Status FROM HOUSEKEEPING..tbHouseKeeping WHERE RoomID = '303' AND UpdateBy = 'NURSE2'"_s),
                 stored);
        QTRY_COMPARE(list.Text(room, 1), status);
    }
}

void TestRoomStatus::TheTrialRoomsHoldOneSexAndNoMoreThanTheirBeds()
{
    Hospital hospital;
    QStringList wrong;
    for (const Row &room : hospital.Inside().Query(
             u"SELECT r.RoomID FROM BUILD_FILE..tbCoRoom r INNER JOIN PATIENT_DATA..tbPatient p ON p.RoomID = r.RoomID "
             "INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = p.HospNum WHERE p.DcrDate IS NULL "
             "GROUP BY r.RoomID, r.Capacity HAVING MIN(m.Sex) <> MAX(m.Sex) OR COUNT(*) > r.Capacity"_s))
        wrong.append(room.Text(0));
    QCOMPARE(wrong, QStringList());
}

void TestRoomStatus::TheCensusListsTheMaintainedRooms()
{
    Hospital hospital;
    hospital.SetSite(Site::QRHC);
    frmPatientList census(hospital.Station());
    const int kept = RowWith(census, u"mshflexNewAdmission"_s, MaintainedRoomColumn::Room, u"319"_s);
    QCOMPARE(Find<ListGrid>(census, u"mshflexNewAdmission"_s).Text(kept, MaintainedRoomColumn::PatientName),
             u"HIZON, OFELIA"_s);
}

QTEST_MAIN(TestRoomStatus)
#include "TestRoomStatus.moc"
