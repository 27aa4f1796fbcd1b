-- The catheterisation laboratory's requests with their patients, and where those lie now
CREATE VIEW CLRequests AS
SELECT
    s.TransNum, ISNULL(r.StationID, s.StationID) AS StationID, p.RoomID, s.IDNum, p.HospNum, p.DcrDate,
    m.LastName + ', ' + m.FirstName + ' ' + ISNULL(m.MiddleName, '') AS PatientName,
    s.ScheduleDate, s.ProcedureName, s.Remarks, ISNULL(s.RecordStatus, '') AS RecordStatus, s.RequestDate, s.RequestBy, s.ConfirmDate, s.ConfirmBy
FROM SCHEDULE..tbCLSchedule s
INNER JOIN PATIENT_DATA..tbPatient p ON p.IDNum = s.IDNum
LEFT JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = p.HospNum;
