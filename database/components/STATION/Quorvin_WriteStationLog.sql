-- Writes a row of the station's activity log, in the caller's transaction if there is one. What is longer than its column is cut:
-- the log must refuse no save.
-- Arguments: admission number, remark, user ID, station ID
-- Returns: TransNum, the new row's number
-- To be fitted: that tbStationLogs has an identity column, the TransNum of Quorvin_FindStationLog
CREATE PROCEDURE Quorvin_WriteStationLog
    @IDNum varchar(10),
    @Remarks varchar(max),
    @UserID varchar(10),
    @StationID varchar(6)
AS
SET NOCOUNT ON;
-- The join finds no row. It only gives ISNULL the type of each column, and to that it cuts.
INSERT INTO STATION..tbStationLogs (Idnum, Transdate, Remarks, UserID, Hostname, StationID)
SELECT @IDNum, GETDATE(), ISNULL(l.Remarks, @Remarks), @UserID, ISNULL(l.Hostname, HOST_NAME()), @StationID
FROM (SELECT 1 AS One) o
LEFT JOIN STATION..tbStationLogs l WITH (NOLOCK) ON 1 = 0;
SELECT CONVERT(bigint, SCOPE_IDENTITY()) AS TransNum;
