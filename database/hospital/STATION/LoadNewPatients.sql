-- Who was admitted to the station and waits for its acknowledgement
CREATE PROCEDURE LoadNewPatients
    @StationID varchar(6)
AS
SELECT
    p.HospNum,
    p.IDNum,
    m.LastName + ', ' + m.FirstName + ' ' + ISNULL(m.MiddleName, '') AS PatientName,
    p.AdmDate,
    p.RoomID
FROM PATIENT_DATA..tbPatient p
INNER JOIN PATIENT_DATA..tbPatient2 q ON q.IDNum = p.IDNum
INNER JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = p.HospNum
WHERE r.StationID = @StationID AND p.DcrDate IS NULL AND q.NurseAcknowledged IS NULL
ORDER BY p.AdmDate;
