-- Keeps other stations from saving for an admission until the caller's transaction ends, and billing from changing its row.
-- An out-patient has no such row: he is locked by his number alone.
-- Arguments: admission number
-- Returns: nothing; it fails when the lock is not granted
-- To be fitted: nothing
CREATE PROCEDURE Quorvin_LockAdmission
    @IDNum varchar(10)
AS
SET NOCOUNT ON;
DECLARE @name varchar(40) = 'ADMISSION ' + @IDNum, @held int;
EXEC STATION..Quorvin_LockNumber @name;
SELECT @held = 1 FROM PATIENT_DATA..tbPatient WITH (UPDLOCK, ROWLOCK) WHERE IDNum = @IDNum;
