-- Discharges a patient of the station whose account is closed, and revokes a transfer that still waits. Call it in a transaction.
-- Arguments: admission number, station ID, user ID
-- Returns: nothing
-- To be fitted: tbPatient (DcrDate, RoomID, BillingDate), tbRoom_Transfer_Communication (ProcessDate, ProcessBy), and that it
--   and tbRoomTransferRequest mark a revoked transfer with "R"
CREATE PROCEDURE Quorvin_DischargePatient
    @IDNum varchar(10),
    @StationID varchar(6),
    @UserID varchar(10)
AS
SET NOCOUNT ON;
DECLARE @now datetime = GETDATE();
IF EXISTS (SELECT 1 FROM PATIENT_DATA..tbPatient WITH (UPDLOCK, HOLDLOCK) WHERE IDNum = @IDNum AND BillingDate IS NULL)
BEGIN
    RAISERROR('The patient''s account has not been closed by Billing yet.', 16, 1);
    RETURN;
END;
UPDATE PATIENT_DATA..tbPatient
SET DcrDate = @now
WHERE IDNum = @IDNum AND DcrDate IS NULL AND RoomID IN (SELECT RoomID FROM BUILD_FILE..tbCoRoom WHERE StationID = @StationID);
IF @@ROWCOUNT = 0
BEGIN
    RAISERROR('The patient has already been discharged, or has left this station.', 16, 1);
    RETURN;
END;
UPDATE PATIENT_DATA..tbRoom_Transfer_Communication
SET RecordStatus = 'R', ProcessDate = @now, ProcessBy = @UserID
WHERE IDNum = @IDNum AND ISNULL(RecordStatus, '') = '';
UPDATE STATION..tbRoomTransferRequest SET RecordStatus = 'R' WHERE IDNum = @IDNum AND RecordStatus = 'P';
