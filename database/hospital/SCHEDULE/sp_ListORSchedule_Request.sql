-- What was asked of the operating room for a station's present patients, the newest first
CREATE PROCEDURE sp_ListORSchedule_Request
    @StationID varchar(6)
AS
SET NOCOUNT ON;
SELECT
    m.LastName + ', ' + m.FirstName + ' ' + ISNULL(m.MiddleName, '') AS [Patient name], s.ProcedureName AS [Procedure],
    d.LastName + ', ' + d.FirstName AS Surgeon, a.LastName + ', ' + a.FirstName AS Anesthesiologist,
    -- What is on call has no hour until it is confirmed, and must not read as midnight
    CONVERT(varchar(10), s.ScheduleDate, 101) + ' ' + CASE
        WHEN s.SpecialStart <> '' AND s.RoomName IS NULL THEN s.SpecialStart
        ELSE LTRIM(LEFT(RIGHT(CONVERT(varchar(19), s.ScheduleDate, 100), 7), 5)) + ' ' + RIGHT(CONVERT(varchar(19), s.ScheduleDate, 100), 2)
    END AS Schedule,
    s.IDNum, ISNULL(s.ProcedureCode, '') AS Code,
    CASE s.RecordStatus WHEN 'C' THEN 'Confirmed' WHEN 'R' THEN 'Revoked' ELSE 'Pending' END AS Status,
    s.TransNum, s.SpecialStart
FROM SCHEDULE..tbORScheduleDetails s
INNER JOIN PATIENT_DATA..tbPatient p ON p.IDNum = s.IDNum
LEFT JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = p.HospNum
LEFT JOIN BUILD_FILE..tbCoDoctor d ON d.DoctorID = s.DoctorID
LEFT JOIN BUILD_FILE..tbCoDoctor a ON a.DoctorID = s.AnesthesiologistID
WHERE ISNULL(r.StationID, s.StationID) = @StationID AND p.DcrDate IS NULL
ORDER BY s.TransNum DESC;
