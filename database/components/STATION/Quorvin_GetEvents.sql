-- The code blues of a period, or the patients who went home against medical advice in it, the earliest first.
-- Serves CodeBlue, NurseCodeBlueReport and HAMAReport.
-- Arguments: "CODEBLUE" or "HAMA"; station ID, empty for all; the period's first moment, and the first after it
-- Returns: IDNum, Patient, StationID, Station, RoomID, EventDate, Remarks (of a HAMA, the reason), EnteredBy, Entered
-- To be fitted: tbPatient (RoomID), tbCoStation and its columns, tbMaster (names); that tbNurseHAMA holds Date and Time as texts
CREATE PROCEDURE Quorvin_GetEvents
    @Kind varchar(10),
    @StationID varchar(6),
    @Start datetime,
    @End datetime
AS
SELECT
    e.IDNum, RTRIM(m.LastName + ', ' + ISNULL(m.FirstName, '') + ' ' + ISNULL(m.MiddleName, '')) AS Patient,
    e.StationID, ISNULL(s.Station, e.StationID) AS Station, e.RoomID, e.EventDate, e.Remarks,
    ISNULL(u.LastName + ', ' + u.FirstName, e.UserID) AS EnteredBy, e.Entered
FROM (
    SELECT c.IDNum, c.StationID, c.RoomID, c.EventDate, c.Remarks, c.UserID, c.DateLogged AS Entered
    FROM STATION..tbNurseCodeBlue c
    WHERE @Kind = 'CODEBLUE'
    UNION ALL
    -- A form whose date or time cannot be read counts for the moment at which it was saved
    SELECT
        h.IDNum, r.StationID, a.RoomID,
        CASE
            WHEN h.[Date] + ' ' + h.[Time] LIKE '[01][0-9]/[0-3][0-9]/[12][0-9][0-9][0-9] [01][0-9]:[0-5][0-9]:[0-5][0-9] [AP]M'
                THEN CONVERT(datetime, h.[Date] + ' ' + h.[Time], 101)
            ELSE h.Transdate
        END AS EventDate,
        h.ReasonHAMA AS Remarks, h.UserID, h.Transdate AS Entered
    FROM STATION..tbNurseHAMA h
    LEFT JOIN PATIENT_DATA..tbPatient a ON a.IDNum = h.IDNum
    LEFT JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = a.RoomID
    WHERE @Kind = 'HAMA'
) e
LEFT JOIN PATIENT_DATA..tbPatient p ON p.IDNum = e.IDNum
LEFT JOIN PATIENT_DATA..tbOutPatient v ON v.IDNum = e.IDNum
LEFT JOIN PATIENT_DATA..tbMaster m ON m.HospNum = ISNULL(p.HospNum, v.HospNum)
LEFT JOIN BUILD_FILE..tbCoStation s ON s.StationID = e.StationID
LEFT JOIN PASSWORD..tbPasswordMain u ON u.EmployeeID = e.UserID
WHERE (@StationID = '' OR e.StationID = @StationID) AND e.EventDate >= @Start AND e.EventDate < @End
ORDER BY e.EventDate, e.IDNum;
