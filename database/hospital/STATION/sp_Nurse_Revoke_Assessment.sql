-- Revokes one line that the cashier has not taken
CREATE PROCEDURE sp_Nurse_Revoke_Assessment
    @IDNum varchar(10),
    @TransNum int,
    @UserID varchar(10),
    @Reason varchar(500)
AS
SET NOCOUNT ON;
UPDATE BILLING..tbCashAssessment
SET RecordStatus = 'R', RevokedBy = @UserID, RevokeReason = @Reason
WHERE IDNum = @IDNum AND TransNum = @TransNum AND ORNum IS NULL AND ISNULL(RecordStatus, '') = '';
IF @@ROWCOUNT = 0
BEGIN
    RAISERROR('This assessment is already paid, given or revoked.', 16, 1);
    RETURN;
END;
