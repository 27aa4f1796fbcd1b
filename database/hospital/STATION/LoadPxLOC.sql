CREATE PROCEDURE LoadPxLOC
    @IDNum varchar(10)
AS
SELECT
    CONVERT(varchar(10), l.Transdate, 101) AS [Date], l.Shift, l.LevelOfCare AS [Level],
    ISNULL(u.LastName + ', ' + u.FirstName, l.NurseID) AS Nurse, l.StampDate AS Transdate
FROM STATION..tbNurseLOC l
LEFT JOIN PASSWORD..tbPasswordMain u ON u.EmployeeID = l.NurseID
WHERE l.IDNum = @IDNum
ORDER BY l.Transdate, l.StampDate;
