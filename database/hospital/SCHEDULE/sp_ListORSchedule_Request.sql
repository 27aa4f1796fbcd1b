-- What a station has asked of the operating room for patients who are still in the hospital, the newest first
CREATE PROCEDURE sp_ListORSchedule_Request
    @StationID varchar(6)
AS
SET NOCOUNT ON;
SELECT
    m.LastName + ', ' + m.FirstName + ' ' + ISNULL(m.MiddleName, '') AS [Patient name], s.ProcedureName AS [Procedure],
    d.LastName + ', ' + d.FirstName AS Surgeon, a.LastName + ', ' + a.FirstName AS Anesthesiologist, s.ScheduleDate, s.IDNum,
    ISNULL(s.ProcedureCode, '') AS Code, CASE s.RecordStatus WHEN 'C' THEN 'Confirmed' WHEN 'R' THEN 'Revoked' ELSE 'Pending' END AS Status,
    s.TransNum, s.SpecialStart
FROM SCHEDULE..tbORScheduleDetails s
INNER JOIN PATIENT_DATA..tbPatient p ON p.IDNum = s.IDNum
INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = p.HospNum
LEFT JOIN BUILD_FILE..tbCoDoctor d ON d.DoctorID = s.DoctorID
LEFT JOIN BUILD_FILE..tbCoDoctor a ON a.DoctorID = s.AnesthesiologistID
WHERE s.StationID = @StationID AND p.DcrDate IS NULL
ORDER BY s.TransNum DESC;
