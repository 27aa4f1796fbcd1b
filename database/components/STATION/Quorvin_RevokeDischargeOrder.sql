-- Takes back a discharge order that billing has not printed yet; its entries stay. Call it in a transaction.
-- Arguments: admission number, user ID, reason
-- Returns: nothing
-- To be fitted: tbNurseDischargeNotice (TransDate, UserID, RevokeReason, CovidOnly, the state "R"), tbPatient (BillingDate),
--   tbPatient2 (isForDischarge)
CREATE PROCEDURE Quorvin_RevokeDischargeOrder
    @IDNum varchar(10),
    @UserID varchar(10),
    @Reason varchar(500)
AS
SET NOCOUNT ON;
UPDATE STATION..tbNurseDischargeNotice
SET RecordStatus = 'R', TransDate = GETDATE(), UserID = @UserID, RevokeReason = @Reason
WHERE IDNum = @IDNum AND RecordStatus = 'F' AND IDNum IN (SELECT IDNum FROM PATIENT_DATA..tbPatient WHERE IDNum = @IDNum AND BillingDate IS NULL);
IF @@ROWCOUNT = 0
BEGIN
    RAISERROR('The discharge order was received by Billing or revoked in the meantime.', 16, 1);
    RETURN;
END;
UPDATE PATIENT_DATA..tbPatient2 SET isForDischarge = 0 WHERE IDNum = @IDNum;
IF EXISTS (SELECT 1 FROM STATION..tbNurseDischargeNotice WHERE IDNum = @IDNum AND CovidOnly = '1')
    EXEC STATION..Quorvin_MarkSeparateClaims @IDNum, 0;
