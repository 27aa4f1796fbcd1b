-- What the catheterisation laboratory (CL) and the operating room (OR) have confirmed and no station acknowledged
CREATE VIEW ConfirmedSchedules AS
SELECT
    s.Department,
    r.StationID,
    s.IDNum AS [Adm. No.],
    p.RoomID AS [Room],
    s.ScheduleDate AS [Schedule],
    m.LastName + ', ' + m.FirstName + ' ' + ISNULL(m.MiddleName, '') AS [Patient Name],
    s.ProcedureName AS [Procedure],
    d.LastName + ', ' + d.FirstName AS [Doctor],
    s.Remarks AS [Remarks]
FROM (
    SELECT 'CL' AS Department, IDNum, ScheduleDate, ProcedureName, DoctorID, Remarks, RecordStatus, isAcknowledge FROM SCHEDULE..tbCLSchedule
    UNION ALL
    SELECT 'OR' AS Department, IDNum, ScheduleDate, ProcedureName, DoctorID, Remarks, RecordStatus, isAcknowledge FROM SCHEDULE..tbORScheduleDetails
) s
INNER JOIN PATIENT_DATA..tbPatient p ON p.IDNum = s.IDNum
INNER JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = p.HospNum
LEFT JOIN BUILD_FILE..tbCoDoctor d ON d.DoctorID = s.DoctorID
WHERE s.RecordStatus = 'C' AND ISNULL(s.isAcknowledge, 0) = 0 AND p.DcrDate IS NULL;
