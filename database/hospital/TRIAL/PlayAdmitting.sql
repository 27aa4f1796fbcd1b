-- Plays the admitting section: after a minute it carries out the room transfers that the stations have asked for
CREATE PROCEDURE PlayAdmitting
AS
SET NOCOUNT ON;
DECLARE @now datetime = GETDATE();
DECLARE @request int, @admission varchar(10), @room varchar(10), @rate money;
WHILE EXISTS (SELECT 1 FROM STATION..tbRoomTransferRequest WHERE RecordStatus = 'P' AND RequestDate <= DATEADD(minute, -1, @now))
BEGIN
    SELECT TOP 1 @request = t.TransNum, @admission = t.IDNum, @room = t.NewRoomID, @rate = r.RoomRate
    FROM STATION..tbRoomTransferRequest t
    LEFT JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = t.NewRoomID
    WHERE t.RecordStatus = 'P'
    ORDER BY t.RequestDate;
    UPDATE STATION..tbRoomTransferRequest SET RecordStatus = 'C' WHERE TransNum = @request;
    EXEC PATIENT_DATA..sp_Adm_RoomTransfer @admission, @room, @now, 'ADMIT', @rate;
END;
