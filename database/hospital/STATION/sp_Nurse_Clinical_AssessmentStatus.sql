-- What was assessed for an admission, the latest first. The programs read the columns by position.
CREATE PROCEDURE sp_Nurse_Clinical_AssessmentStatus
    @IDNum varchar(10)
AS
SELECT
    a.TransNum,
    a.HospNum,
    a.RevenueID AS Dept,
    a.ItemID AS Code,
    a.Description + ' - ' + CONVERT(varchar(20), a.Amount) AS Item,
    a.Refnum AS [Assessment No.],
    CONVERT(float, a.Quantity) AS Quantity,
    ISNULL(u.LastName + ', ' + u.FirstName, a.UserID) AS [Assessed By],
    a.TransDate AS [Date/Time],
    a.Amount,
    CASE
        WHEN a.RecordStatus = 'R' THEN 'REVOKED'
        WHEN a.RecordStatus = 'G' THEN 'GIVEN'
        WHEN a.ORNum IS NOT NULL THEN 'OR ' + a.ORNum
        ELSE ''
    END AS Status,
    a.Remarks
FROM BILLING..tbCashAssessment a
LEFT JOIN PASSWORD..tbPasswordMain u ON u.EmployeeID = a.UserID
WHERE a.IDNum = @IDNum
ORDER BY a.TransDate DESC, a.TransNum DESC;
