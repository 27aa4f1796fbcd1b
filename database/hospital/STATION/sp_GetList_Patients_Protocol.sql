-- The station's patients whose last reading of vital signs names a protocol. @Now is to the minute.
CREATE PROCEDURE sp_GetList_Patients_Protocol
    @StationID varchar(6),
    @Now datetime
AS
SELECT
    p.RoomID + '  ' + m.LastName + ', ' + m.FirstName AS Patient, p.IDNum, '' AS Spare3, '' AS Spare4, '' AS Spare5, '' AS Spare6,
    '' AS Spare7, v.Protocol, v.TRANSDATE AS [Last Reading]
FROM PATIENT_DATA..tbPatient p
JOIN PATIENT_DATA..tbMaster m ON m.HospNum = p.HospNum
JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
JOIN STATION..tbNurseVitalSigns v ON v.TransNum = (
    SELECT TOP 1 x.TransNum FROM STATION..tbNurseVitalSigns x
    WHERE x.IDNUM = p.IDNum AND x.TRANSDATE < DATEADD(minute, 1, @Now)
    ORDER BY x.TRANSDATE DESC, x.TransNum DESC
)
WHERE r.StationID = @StationID AND p.DcrDate IS NULL AND v.Protocol <> ''
ORDER BY p.RoomID, m.LastName;
