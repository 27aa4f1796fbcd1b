-- The requests of an admission, the latest first
-- Arguments: admission number; the list: 1 processed, 2 pending, 3 with results
-- Returns: [ITEM DESCRIPTION], Dosage, QTY, Dept, [REQUEST DATE/TIME], Code, [REQUESTED BY], [PROCESS DATE/TIME],
--   [PROCESSED BY], [RESULT DATE/TIME], [RESULT BY], Remarks, RequestNum, Department (its name)
-- To be fitted: tbNurseCommunicationFile (Description, Quantity, Dosage, Remarks, RequestDate, RequestBy, ProcessDate,
--   ProcessBy, ResultDate, ResultBy), and that an answered request has the status "X"; tbCoRevenueCode (ItemName)
CREATE PROCEDURE Quorvin_GetRequests
    @IDNum varchar(10),
    @List int
AS
SELECT
    c.Description AS [ITEM DESCRIPTION],
    c.Dosage,
    CONVERT(float, c.Quantity) AS QTY,
    c.RevenueID AS Dept,
    c.RequestDate AS [REQUEST DATE/TIME],
    c.ItemID AS Code,
    ISNULL(q.LastName + ', ' + q.FirstName, c.RequestBy) AS [REQUESTED BY],
    c.ProcessDate AS [PROCESS DATE/TIME],
    ISNULL(p.LastName + ', ' + p.FirstName, c.ProcessBy) AS [PROCESSED BY],
    c.ResultDate AS [RESULT DATE/TIME],
    ISNULL(r.LastName + ', ' + r.FirstName, c.ResultBy) AS [RESULT BY],
    c.Remarks,
    c.RequestNum,
    ISNULL(d.ItemName, c.RevenueID) AS Department
FROM STATION..tbNurseCommunicationFile c
LEFT JOIN BUILD_FILE..tbCoRevenueCode d ON d.RevenueID = c.RevenueID
LEFT JOIN PASSWORD..tbPasswordMain q ON q.EmployeeID = c.RequestBy
LEFT JOIN PASSWORD..tbPasswordMain p ON p.EmployeeID = c.ProcessBy
LEFT JOIN PASSWORD..tbPasswordMain r ON r.EmployeeID = c.ResultBy
WHERE
    c.IDNum = @IDNum
    AND (
        (@List = 1 AND c.RecordStatus = 'X')
        OR (@List = 2 AND ISNULL(c.RecordStatus, '') = '')
        OR (@List = 3 AND c.RecordStatus = 'X' AND c.ResultDate IS NOT NULL)
    )
ORDER BY c.RequestDate DESC, c.RequestNum DESC;
