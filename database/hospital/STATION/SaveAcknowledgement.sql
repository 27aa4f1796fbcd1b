-- Takes a new patient onto the station's list
CREATE PROCEDURE SaveAcknowledgement
    @IDNum varchar(10),
    @UserID varchar(10)
AS
UPDATE PATIENT_DATA..tbPatient2
SET NurseAcknowledged = GETDATE(), NurseAcknowledgedBy = @UserID
WHERE IDNum = @IDNum AND NurseAcknowledged IS NULL;
