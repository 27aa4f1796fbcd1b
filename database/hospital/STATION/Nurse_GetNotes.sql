-- The latest first. The chart reads the columns by their position.
CREATE PROCEDURE Nurse_GetNotes
    @IDNum varchar(10)
AS
SELECT n.Transdate, n.Dayshift, ISNULL(u.LastName + ', ' + u.FirstName, n.UserID) AS Nurse, n.UserID, n.TransNum
FROM STATION..tbNurseNotes n
LEFT JOIN PASSWORD..tbPasswordMain u ON u.EmployeeID = n.UserID
WHERE n.IDNum = @IDNum
ORDER BY n.Transdate DESC, n.TransNum DESC;
