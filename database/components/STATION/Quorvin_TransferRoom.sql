-- Moves a patient within his station, or asks the new station or the admitting section to. Call it in a transaction.
-- Arguments: admission number, old room, new room, user ID, whether it goes through the admitting section
-- Returns: Road: 1 asked of admitting, 2 notified to the other station, 3 moved
-- To be fitted: tbRoomTransferRequest (NewRoomID, RequestDate, UserID), tbRoom_Transfer_Communication (HospNum, RoomRate,
--   RequestDate), tbPatient (DcrDate, BillingDate, RoomID), tbCoRoom (RoomRate); the procedure sp_Adm_RoomTransfer, which not every
--   hospital has
CREATE PROCEDURE Quorvin_TransferRoom
    @IDNum varchar(10),
    @OldRoomID varchar(10),
    @NewRoomID varchar(10),
    @UserID varchar(10),
    @ThroughAdmitting bit
AS
SET NOCOUNT ON;
DECLARE @now datetime = GETDATE();
DECLARE @hospNum varchar(10), @station varchar(6), @rate money, @road int;
SELECT @hospNum = HospNum
FROM PATIENT_DATA..tbPatient WITH (UPDLOCK, HOLDLOCK)
WHERE IDNum = @IDNum AND RoomID = @OldRoomID AND DcrDate IS NULL AND BillingDate IS NULL;
SELECT @station = StationID, @rate = RoomRate FROM BUILD_FILE..tbCoRoom WITH (UPDLOCK, HOLDLOCK) WHERE RoomID = @NewRoomID;
IF @hospNum IS NULL
BEGIN
    RAISERROR('The patient was moved or billed in the meantime. He was not transfered.', 16, 1);
    RETURN;
END;
IF STATION.dbo.Quorvin_FreeBeds(@NewRoomID) < 1
BEGIN
    RAISERROR('The room has no free bed any more. The patient was not transfered.', 16, 1);
    RETURN;
END;

SET @road = CASE
    WHEN @ThroughAdmitting = 1 THEN 1
    WHEN EXISTS (SELECT 1 FROM BUILD_FILE..tbCoRoom WHERE RoomID = @OldRoomID AND StationID = @station) THEN 3
    ELSE 2
END;
IF @road = 1
    INSERT INTO STATION..tbRoomTransferRequest (IDNum, RecordStatus, NewRoomID, RequestDate, UserID) VALUES (@IDNum, 'P', @NewRoomID, @now, @UserID);
IF @road = 2
    INSERT INTO PATIENT_DATA..tbRoom_Transfer_Communication (IDNum, HospNum, OriginalRoomID, DestinationRoomID, RoomRate, RequestDate, RecordStatus)
    VALUES (@IDNum, @hospNum, @OldRoomID, @NewRoomID, @rate, @now, '');
IF @road = 3
    EXEC PATIENT_DATA..sp_Adm_RoomTransfer @IDNum, @NewRoomID, @now, @UserID, @rate, '0';
SELECT @road AS Road;
