CREATE PROCEDURE LoadCodeBlueLogs
    @IDNum varchar(10)
AS
SELECT
    ISNULL(s.Station, e.StationID) AS Station, e.RoomID, e.EventDate, e.Remarks,
    ISNULL(u.LastName + ', ' + u.FirstName, e.UserID) AS EnteredBy, e.DateLogged, e.SequenceNo
FROM STATION..tbNurseCodeBlue e
LEFT JOIN BUILD_FILE..tbCoStation s ON s.StationID = e.StationID
LEFT JOIN PASSWORD..tbPasswordMain u ON u.EmployeeID = e.UserID
WHERE e.IDNum = @IDNum
ORDER BY e.EventDate DESC, e.SequenceNo DESC;
