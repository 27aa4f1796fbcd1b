-- A station takes a request back before the department has begun with it; that needs no acknowledgement
CREATE PROCEDURE sp_Nurse_Revoke_Request
    @RequestNum varchar(12),
    @UserID varchar(10),
    @Reason varchar(200),
    @StationID varchar(6) = NULL
AS
SET NOCOUNT ON;
UPDATE STATION..tbNurseCommunicationFile
SET
    RecordStatus = 'R', RevokeDate = GETDATE(), RevokeBy = @UserID, RevokeReason = @Reason,
    RevAcknow_Date = GETDATE(), RevAcknow_UserID = @UserID
WHERE RequestNum = CONVERT(int, @RequestNum) AND ISNULL(RecordStatus, '') = '';
IF @@ROWCOUNT = 0
BEGIN
    RAISERROR('The request is no longer pending.', 16, 1);
    RETURN;
END;
EXEC BILLING..Bill_RevokeRequest @RequestNum, @UserID;
