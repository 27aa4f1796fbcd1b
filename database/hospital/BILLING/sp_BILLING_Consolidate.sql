-- Carries what an emergency visit still owes over to the account of the admission, once
CREATE PROCEDURE sp_BILLING_Consolidate
    @IDNum varchar(10),
    @OPDIDNum varchar(10),
    @HospNum varchar(10),
    @Balance money,
    @UserID varchar(10)
AS
SET NOCOUNT ON;
IF EXISTS (SELECT 1 FROM BILLING..tbBillDailyBill WHERE RefNum = @OPDIDNum AND ItemID = 'ERBILL')
    RETURN;
INSERT INTO BILLING..tbBillDailyBill (IDNum, HospNum, TransDate, RevenueID, ItemID, Description, Quantity, Amount, RefNum, StationID, UserID)
VALUES
(@IDNum, @HospNum, GETDATE(), 'ER', 'ERBILL', 'EMERGENCY ROOM BILL', 1, @Balance, @OPDIDNum, 'ER', @UserID),
(@OPDIDNum, @HospNum, GETDATE(), 'ER', 'ERBILL', 'CARRIED OVER TO THE ADMISSION', 1, -@Balance, @OPDIDNum, 'ER', @UserID);
