-- The requests for the station's patients that a department revoked in the last three days; @Mode 1 only those not acknowledged
CREATE PROCEDURE LoadRevokedRequests
    @StationID varchar(6),
    @Mode int = 0
AS
SELECT
    c.RequestNum,
    m.LastName AS [Last Name],
    m.FirstName AS [First Name],
    m.MiddleName AS [Middle Name],
    p.RoomID AS [Room],
    c.Description + ' (' + c.ItemID + ')' AS [Exam Name (Code)],
    c.RevokeDate AS [Date/Time Revoked],
    c.RevokeBy AS [Revoked By],
    c.RevokeReason AS [Remarks],
    c.IDNum AS [Adm. No.],
    c.RevAcknow_Date AS [Date/Time Acknowledged],
    c.RevAcknow_UserID AS [Acknowledged By],
    CASE WHEN c.RevAcknow_Date IS NULL THEN '' ELSE 'A' END AS State
FROM STATION..tbNurseCommunicationFile c
INNER JOIN PATIENT_DATA..tbPatient p ON p.IDNum = c.IDNum
LEFT JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = p.HospNum
WHERE
    ISNULL(r.StationID, c.StationID) = @StationID
    AND c.RecordStatus = 'R'
    AND c.RevokeDate > DATEADD(day, -3, GETDATE())
    AND (@Mode = 0 OR c.RevAcknow_Date IS NULL)
ORDER BY c.RevokeDate DESC;
