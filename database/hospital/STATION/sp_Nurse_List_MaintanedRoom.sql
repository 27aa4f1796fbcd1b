CREATE PROCEDURE sp_Nurse_List_MaintanedRoom
    @StationID varchar(6)
AS
SELECT k.RoomID, m.LastName + ', ' + m.FirstName AS Patient, p.AdmDate, p.DcrDate, p.IDNum, p.HospNum, m.Sex, m.BirthDate
FROM PATIENT_DATA..tbMaintainedRoom k
INNER JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = k.RoomID
INNER JOIN PATIENT_DATA..tbPatient p ON p.IDNum = k.IDNum
INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = p.HospNum
WHERE r.StationID = @StationID AND p.DcrDate IS NULL;
