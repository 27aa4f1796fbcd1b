-- Who goes home with instructions: those whose discharge order was sent, and those who were discharged today.
-- The census asks every minute, so the search begins at the station's rooms.
CREATE PROCEDURE sp_Nurse_Get_Patient_ForDischargeInstructions_MedicationSheet
    @StationID varchar(6)
AS
SET NOCOUNT ON;
DECLARE @today datetime = CONVERT(datetime, CONVERT(varchar(10), GETDATE(), 101));
SELECT
    p.IDNum AS [Adm. No.], p.RoomID AS Room, RTRIM(m.LastName + ', ' + m.FirstName + ' ' + ISNULL(m.MiddleName, '')) AS Patient,
    p.DcrDate AS Discharged,
    (SELECT MAX(n.TransDate) FROM STATION..tbNurseDischargeNotice n WHERE n.IDNum = p.IDNum AND n.RecordStatus IN ('F', 'P')) AS [Order Sent],
    p.AdmDate AS Admitted, p.HospNum, '' AS Remarks
FROM BUILD_FILE..tbCoRoom r
INNER JOIN PATIENT_DATA..tbPatient p ON p.RoomID = r.RoomID
INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = p.HospNum
WHERE
    r.StationID = @StationID
    AND (
        p.DcrDate >= @today
        OR (p.DcrDate IS NULL AND EXISTS (SELECT 1 FROM STATION..tbNurseDischargeNotice n WHERE n.IDNum = p.IDNum AND n.RecordStatus IN ('F', 'P')))
    )
ORDER BY m.LastName, m.FirstName;
