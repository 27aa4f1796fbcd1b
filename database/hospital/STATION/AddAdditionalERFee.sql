-- Charges an emergency visit that ended in an admission with its fee, once
CREATE PROCEDURE AddAdditionalERFee
    @OPDIDNum varchar(10)
AS
SET NOCOUNT ON;
IF EXISTS (SELECT 1 FROM BILLING..tbBillDailyBill WHERE IDNum = @OPDIDNum AND ItemID = 'ERFEE')
    RETURN;
INSERT INTO BILLING..tbBillDailyBill (IDNum, HospNum, TransDate, RevenueID, ItemID, Description, Quantity, Amount, StationID)
SELECT IDNum, HospNum, GETDATE(), 'ER', 'ERFEE', 'EMERGENCY ROOM FEE', 1, 650, 'ER' FROM PATIENT_DATA..tbOutPatient WHERE IDNum = @OPDIDNum;
