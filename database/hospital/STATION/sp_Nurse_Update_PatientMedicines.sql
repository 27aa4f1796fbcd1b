-- Without an order date the stored one stays
CREATE PROCEDURE sp_Nurse_Update_PatientMedicines
    @RequestNum int,
    @QtyFromPatient money,
    @OrderDate datetime,
    @UserID varchar(10)
AS
SET NOCOUNT ON;
UPDATE STATION..tbNursePatientMedicines
SET QtyFromPatient = @QtyFromPatient, OrderDate = ISNULL(@OrderDate, OrderDate), UpdatedBy = @UserID
WHERE RequestNum = @RequestNum;
