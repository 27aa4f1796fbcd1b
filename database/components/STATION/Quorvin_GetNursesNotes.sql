-- An admission's notes in full, as they are printed: all of them in the order they were written, or one
-- Arguments: admission number, the note's TransNum (left out for all)
-- Returns: Transdate, Dayshift, Notes, Nurse
-- To be fitted: tbNurseNotes (IDNum)
CREATE PROCEDURE Quorvin_GetNursesNotes
    @IDNum varchar(10),
    @TransNum int = NULL
AS
SELECT n.Transdate, n.Dayshift, n.Notes, ISNULL(u.LastName + ', ' + u.FirstName, n.UserID) AS Nurse
FROM STATION..tbNurseNotes n
LEFT JOIN PASSWORD..tbPasswordMain u ON u.EmployeeID = n.UserID
WHERE n.IDNum = @IDNum AND (@TransNum IS NULL OR n.TransNum = @TransNum)
ORDER BY n.Transdate, n.TransNum;
