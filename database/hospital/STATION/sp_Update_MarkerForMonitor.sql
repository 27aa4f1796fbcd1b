CREATE PROCEDURE sp_Update_MarkerForMonitor
    @IDNum varchar(10),
    @BP varchar(10),
    @Temperature varchar(10),
    @PulseRate varchar(10),
    @RespRate varchar(10),
    @UserID varchar(10),
    @Protocol varchar(40),
    @ProcItemID varchar(4),
    @Status varchar(10)
AS
DELETE FROM STATION..tbMarkerForMonitor WHERE IDNum = @IDNum;
INSERT INTO STATION..tbMarkerForMonitor (IDNum, TransDate, BP, Temperature, PulseRate, RespRate, UserID, Protocol, ProcItemID, Status)
VALUES (@IDNum, GETDATE(), @BP, @Temperature, @PulseRate, @RespRate, @UserID, @Protocol, @ProcItemID, @Status);
