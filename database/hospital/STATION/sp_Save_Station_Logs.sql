CREATE PROCEDURE sp_Save_Station_Logs
    @Idnum varchar(10),
    @Remarks varchar(4000),
    @UserID varchar(10),
    @StationID varchar(6)
AS
INSERT INTO STATION..tbStationLogs (Idnum, Transdate, Remarks, UserID, Hostname, StationID)
VALUES (@Idnum, GETDATE(), @Remarks, @UserID, HOST_NAME(), @StationID);
