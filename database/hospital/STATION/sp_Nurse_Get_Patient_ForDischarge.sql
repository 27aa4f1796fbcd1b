CREATE PROCEDURE sp_Nurse_Get_Patient_ForDischarge
    @StationID varchar(6)
AS
SELECT p.IDNum, p.HospNum, p.RoomID
FROM PATIENT_DATA..tbPatient p
INNER JOIN PATIENT_DATA..tbPatient2 q ON q.IDNum = p.IDNum
INNER JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
WHERE r.StationID = @StationID AND p.DcrDate IS NULL AND q.isForDischarge = 1;
