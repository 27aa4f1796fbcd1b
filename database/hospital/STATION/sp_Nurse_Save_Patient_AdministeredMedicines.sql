-- Records one dose. It counts anew what is left, since two nurses may have the same list before them.
CREATE PROCEDURE sp_Nurse_Save_Patient_AdministeredMedicines
    @IDNum varchar(10),
    @ItemID varchar(10),
    @Quantity float,
    @RequestNum int,
    @AdministeredDate datetime,
    @AdministeredBy varchar(10),
    @EnteredBy varchar(10),
    @TransRequestNum int,
    @Remarks varchar(200)
AS
SET NOCOUNT ON;
EXEC STATION..sp_Nurse_InsertMedicines_Into_tbNursePatientMedicines @IDNum;
IF NOT EXISTS (
    SELECT 1 FROM STATION..Quorvin_PatientMedicines
    WHERE IDNum = @IDNum AND ItemID = @ItemID AND RequestNum = @RequestNum AND @Quantity <= Issued - Given + 0.0001
)
BEGIN
    RAISERROR('The dose was not recorded: less is left of this medicine. Another nurse may have recorded it meanwhile.', 16, 1);
    RETURN;
END;
INSERT INTO STATION..tbNurse_AdministeredMedicines (
    IDNum, ItemID, RequestNum, Quantity, AdministeredDate, AdministeredBy, EnteredDate, EnteredBy, TransRequestNum, Remarks
)
VALUES (@IDNum, @ItemID, @RequestNum, @Quantity, @AdministeredDate, @AdministeredBy, GETDATE(), @EnteredBy, @TransRequestNum, @Remarks);
