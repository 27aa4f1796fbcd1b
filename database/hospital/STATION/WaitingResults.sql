-- The laboratory's and the radiology's results of the last day that the patient's present station has not printed
CREATE VIEW WaitingResults
AS
SELECT
    a.RequestNum, a.IDNum, a.HospNum, a.RevenueID, a.Exam, a.ReferenceNum, ISNULL(r.StationID, a.StationID) AS StationID, a.ResultDate,
    a.Reader, m.LastName + ', ' + ISNULL(m.FirstName, '') + ' ' + ISNULL(m.MiddleName, '') AS PatientName, m.Sex, m.BirthDate, m.Address, m.CivilStatus
FROM STATION..Quorvin_AnsweredRequests a
INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = a.HospNum
LEFT JOIN PATIENT_DATA..tbPatient q ON q.IDNum = a.IDNum
LEFT JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = q.RoomID
WHERE
    a.ResultDate > DATEADD(day, -1, GETDATE())
    AND a.RevenueID IN ('LB', 'XR', 'CT', 'US')
    AND NOT EXISTS (SELECT 1 FROM STATION..tbResultPrinted p WHERE p.RequestNum = a.RequestNum);
