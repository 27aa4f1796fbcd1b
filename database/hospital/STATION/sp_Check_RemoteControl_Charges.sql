-- What stands on the account for a remote control that was lent and not given back
CREATE PROCEDURE sp_Check_RemoteControl_Charges
    @IDNum varchar(10)
AS
SELECT ISNULL(SUM(Amount), 0) AS Amount
FROM BILLING..tbBillDailyBill
WHERE IDNum = @IDNum AND ItemID = 'REMOTE';
