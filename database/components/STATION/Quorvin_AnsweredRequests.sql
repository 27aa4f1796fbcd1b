-- The examinations that a department has answered, with the doctor who read them
-- Arguments: none, it is a view
-- Returns: RequestNum, HospNum, IDNum, RevenueID, ItemID, Exam, ReferenceNum, StationID, RequestDate, ResultDate; of the reader
--   LastName, FirstName, MiddleName, ReaderCode, Reader
-- To be fitted: tbNurseCommunicationFile (HospNum, Description, ReferenceNum, StationID, RequestDate, ResultDate, ResultBy), and
--   that an answered request has the status "X"; tbPasswordMain (DoctorID)
CREATE VIEW Quorvin_AnsweredRequests
AS
SELECT
    c.RequestNum, c.HospNum, c.IDNum, c.RevenueID, c.ItemID, ISNULL(c.Description, c.ItemID) AS Exam, c.ReferenceNum, c.StationID,
    c.RequestDate, c.ResultDate, s.LastName, s.FirstName, s.MiddleName, s.DoctorID AS ReaderCode,
    s.LastName + ', ' + ISNULL(s.FirstName, '') + ' ' + ISNULL(s.MiddleName, '') AS Reader
FROM STATION..tbNurseCommunicationFile c
LEFT JOIN PASSWORD..tbPasswordMain s ON s.EmployeeID = c.ResultBy
WHERE c.ResultDate IS NOT NULL AND c.RecordStatus = 'X' AND c.RevenueID NOT IN ('PH', 'CS');
