-- Rooms that are kept for a patient who is elsewhere for the time being
CREATE PROCEDURE sp_Nurse_List_MaintanedRoom
    @StationID varchar(6)
AS
SELECT t.OriginalRoomID, m.LastName + ', ' + m.FirstName AS Patient, p.AdmDate, p.DcrDate, p.IDNum, p.HospNum, m.Sex, m.BirthDate
FROM PATIENT_DATA..tbRoom_Transfer_Communication t
INNER JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = t.OriginalRoomID
INNER JOIN PATIENT_DATA..tbPatient p ON p.IDNum = t.IDNum
INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = p.HospNum
WHERE r.StationID = @StationID AND t.RecordStatus = 'M' AND p.DcrDate IS NULL;
