-- The examinations that a department has answered, with the doctor who read them
CREATE VIEW AnsweredRequests
AS
SELECT
    c.RequestNum, c.HospNum, c.IDNum, c.RevenueID, c.ItemID, ISNULL(c.Description, c.ItemID) AS Exam, c.ReferenceNum, c.StationID,
    c.RequestDate, c.ResultDate, s.LastName, s.FirstName, s.MiddleName, s.DoctorID AS ReaderCode,
    s.LastName + ', ' + ISNULL(s.FirstName, '') + ' ' + ISNULL(s.MiddleName, '') AS Reader
FROM STATION..tbNurseCommunicationFile c
LEFT JOIN PASSWORD..tbPasswordMain s ON s.EmployeeID = c.ResultBy
WHERE c.ResultDate IS NOT NULL AND c.RecordStatus = 'X' AND c.RevenueID NOT IN ('PH', 'CS');
