-- The readings of an admission, the latest first
-- Arguments: admission number
-- Returns: [Date / Time], [BLOOD PRESSURE], Temperature, [RESPIRATORY RATE], [Pulse RATE], [Oxygen Saturation], Encoder,
--   ItemID, Protocol, Remarks, Remarks2, ScheduleTime, TransNum
-- To be fitted: tbNurseVitalSigns (Remarks, Remarks2, ScheduleTime)
CREATE PROCEDURE Quorvin_GetVitalSigns
    @IDNum varchar(10)
AS
SELECT
    v.TRANSDATE AS [Date / Time], v.BP AS [BLOOD PRESSURE], v.TEMPERATURE AS [Temperature], v.RESPRATE AS [RESPIRATORY RATE],
    v.PULSERATE AS [Pulse RATE], v.O2Sat AS [Oxygen Saturation],
    ISNULL(u.LastName + ', ' + u.FirstName, v.NInitial) AS Encoder, v.ProcItemID AS ItemID, v.Protocol, v.Remarks, v.Remarks2, v.ScheduleTime, v.TransNum
FROM STATION..tbNurseVitalSigns v
LEFT JOIN PASSWORD..tbPasswordMain u ON u.EmployeeID = v.NInitial
WHERE v.IDNUM = @IDNum
ORDER BY v.TRANSDATE DESC, v.TransNum DESC;
