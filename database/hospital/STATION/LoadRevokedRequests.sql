-- The station's requests that a department revoked in the last three days; @Mode 1 only those not acknowledged
CREATE PROCEDURE LoadRevokedRequests
    @StationID varchar(6),
    @Mode int = 0
AS
SELECT
    c.RequestNum,
    m.LastName,
    m.FirstName,
    m.MiddleName,
    p.RoomID,
    c.Description + ' (' + c.ItemID + ')' AS Exam,
    c.RevokeDate,
    c.RevokeBy,
    c.RevokeReason,
    c.IDNum,
    c.RevAcknow_Date,
    c.RevAcknow_UserID,
    CASE WHEN c.RevAcknow_Date IS NULL THEN '' ELSE 'A' END AS State
FROM STATION..tbNurseCommunicationFile c
INNER JOIN PATIENT_DATA..tbPatient p ON p.IDNum = c.IDNum
INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = p.HospNum
WHERE
    c.StationID = @StationID
    AND c.RecordStatus = 'R'
    AND c.RevokeDate > DATEADD(day, -3, GETDATE())
    AND (@Mode = 0 OR c.RevAcknow_Date IS NULL)
ORDER BY c.RevokeDate DESC;
