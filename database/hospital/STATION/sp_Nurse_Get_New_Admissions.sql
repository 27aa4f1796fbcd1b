-- Who came to the station in the last day
CREATE PROCEDURE sp_Nurse_Get_New_Admissions
    @StationID varchar(6)
AS
SELECT p.IDNum, p.HospNum, m.LastName + ', ' + m.FirstName AS Patient, p.AdmDate, p.RoomID
FROM PATIENT_DATA..tbPatient p
INNER JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = p.HospNum
WHERE r.StationID = @StationID AND p.DcrDate IS NULL AND p.AdmDate > DATEADD(day, -1, GETDATE())
ORDER BY p.AdmDate DESC;
