-- The lines of all assessments as the stations list them. Only Item shows an amount, since only that column can be hidden.
CREATE VIEW AssessedLines AS
SELECT
    a.IDNum, a.TransNum, a.Description, a.RevenueID, a.ItemID, a.Description + ' - ' + CONVERT(varchar(20), a.Amount) AS Item,
    a.Refnum, a.Quantity, ISNULL(u.LastName + ', ' + u.FirstName, a.UserID) AS AssessedBy,
    a.TransDate, a.ORNum,
    CASE
        WHEN a.RecordStatus = 'R' THEN 'REVOKED'
        WHEN a.RecordStatus = 'G' THEN 'GIVEN'
        WHEN a.ORNum IS NOT NULL THEN 'OR ' + a.ORNum
        ELSE ''
    END AS Status,
    a.Remarks
FROM BILLING..tbCashAssessment a
LEFT JOIN PASSWORD..tbPasswordMain u ON u.EmployeeID = a.UserID;
