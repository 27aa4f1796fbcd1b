-- @Status is a blank to continue the medicine, "R" to stop it
CREATE PROCEDURE Nurse_UpdateUnitDose
    @IDNum varchar(10),
    @TransNum varchar(12),
    @Status varchar(1),
    @UserID varchar(10)
AS
UPDATE STATION..tbNurseUnitDose
SET RecordStatus = @Status, UpdateDate = GETDATE(), UpdateBy = @UserID
WHERE IDNum = @IDNum AND TransNum = CONVERT(int, @TransNum);
