-- Saves a discharge order, or sends it to billing. One that was sent keeps its state, and so do an admission's older
-- notices. Call it in a transaction.
-- Arguments: admission number, user ID, whether it is sent, and the entries from FinalDiagnosis to CovidOnly
--   as Quorvin_GetDischargeOrder gives them
-- Returns: nothing
-- To be fitted: tbNurseDischargeNotice (TransNum, which must be its identity column, TransDate, UserID, MedicalFees,
--   Remarks, WithOperation, OperationDate, Operation, CovidOnly, the states "S" and "R"), tbPatient (BillingDate),
--   tbPatient2 (isForDischarge)
CREATE PROCEDURE Quorvin_SaveDischargeOrder
    @IDNum varchar(10),
    @UserID varchar(10),
    @Send bit,
    @FinalDiagnosis varchar(max),
    @MedicalFees varchar(max),
    @Remarks varchar(max),
    @WithOperation varchar(1),
    @OperationDate datetime,
    @Operation varchar(max),
    @CovidOnly varchar(1)
AS
SET NOCOUNT ON;
IF NOT EXISTS (SELECT 1 FROM PATIENT_DATA..tbPatient WITH (UPDLOCK, HOLDLOCK) WHERE IDNum = @IDNum AND BillingDate IS NULL)
BEGIN
    RAISERROR('The patient''s account was closed in the meantime. The discharge order was not saved.', 16, 1);
    RETURN;
END;
IF STATION.dbo.Quorvin_MayChangeDischargeOrder(@IDNum, @UserID) = 0
BEGIN
    RAISERROR('The discharge order has already been sent to Billing. Your changes were not saved.', 16, 1);
    RETURN;
END;

DECLARE @notice int = (SELECT TOP 1 TransNum FROM STATION..tbNurseDischargeNotice WHERE IDNum = @IDNum ORDER BY TransDate DESC, TransNum DESC);
DECLARE @wasSent bit = 0, @wasCovidOnly varchar(1) = '';
SELECT @wasSent = 1, @wasCovidOnly = ISNULL(CovidOnly, '')
FROM STATION..tbNurseDischargeNotice
WHERE TransNum = @notice AND ISNULL(RecordStatus, '') NOT IN ('', 'S', 'R');

IF @notice IS NULL
BEGIN
    INSERT INTO STATION..tbNurseDischargeNotice (IDNum, RecordStatus) VALUES (@IDNum, 'S');
    SELECT @notice = MAX(TransNum) FROM STATION..tbNurseDischargeNotice WHERE IDNum = @IDNum;
END;
UPDATE STATION..tbNurseDischargeNotice
SET RecordStatus = CASE WHEN @Send = 1 THEN 'F' ELSE 'S' END, TransDate = GETDATE(), UserID = @UserID
WHERE TransNum = @notice AND ISNULL(RecordStatus, '') IN ('', 'S', 'R');
UPDATE STATION..tbNurseDischargeNotice
SET
    FinalDiagnosis = @FinalDiagnosis, MedicalFees = @MedicalFees, Remarks = @Remarks, WithOperation = @WithOperation,
    OperationDate = @OperationDate, Operation = @Operation, CovidOnly = @CovidOnly
WHERE TransNum = @notice;

IF NOT EXISTS (SELECT 1 FROM PATIENT_DATA..tbPatientHistory WHERE IDNum = @IDNum)
    INSERT INTO PATIENT_DATA..tbPatientHistory (IDNum) VALUES (@IDNum);
UPDATE PATIENT_DATA..tbPatientHistory SET FinalDiagnosis = @FinalDiagnosis WHERE IDNum = @IDNum;
IF @Send = 1
    UPDATE PATIENT_DATA..tbPatient2 SET isForDischarge = 1 WHERE IDNum = @IDNum;
IF (@Send = 1 OR @wasSent = 1) AND @CovidOnly = '1'
    EXEC STATION..Quorvin_MarkSeparateClaims @IDNum, 1;
IF @wasCovidOnly = '1' AND ISNULL(@CovidOnly, '') <> '1'
    EXEC STATION..Quorvin_MarkSeparateClaims @IDNum, 0;
