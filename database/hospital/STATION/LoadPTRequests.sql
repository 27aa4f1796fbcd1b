-- An admission's requests, the newest first. When and by whom one was canceled stands only in the station's log.
CREATE PROCEDURE LoadPTRequests
    @IDNum varchar(10)
AS
SET NOCOUNT ON;
SELECT
    r.Remarks, d.LastName + ', ' + d.FirstName AS [Requesting MD], r.RequestDate AS [Date Requested], r.NurseID AS [Requested By],
    CASE r.Status WHEN 'X' THEN 'PROCESSED' WHEN 'C' THEN 'CANCELED' ELSE 'PENDING' END AS Status,
    r.ProcessDate AS [Process Date], r.ProcessBy AS [Processed By], l.Transdate AS [Revoke Date], l.UserID AS [Revoked By],
    r.Requestnum AS [Request No.]
FROM STATION..tbNursePTRequestLink r
LEFT JOIN BUILD_FILE..tbCoDoctor d ON d.DoctorID = r.RequestDocID
LEFT JOIN STATION..tbStationLogs l ON l.Idnum = r.IDNum AND l.Remarks = 'CANCELED PT REQUEST: ' + CONVERT(varchar(12), r.Requestnum)
WHERE r.IDNum = @IDNum
ORDER BY r.Requestnum DESC;
