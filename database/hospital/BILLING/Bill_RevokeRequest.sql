-- Takes a request that was revoked off the bill again, where it was charged as soon as it was sent
CREATE PROCEDURE Bill_RevokeRequest
    @RequestNum int,
    @UserID varchar(10)
AS
INSERT INTO BILLING..tbBillDailyBill (
    IDNum, HospNum, TransDate, RevenueID, ItemID, Description, Quantity, Amount, RefNum, RequestNum, StationID, UserID
)
SELECT IDNum, HospNum, GETDATE(), RevenueID, ItemID, Description, -SUM(Quantity), -SUM(Amount), RefNum, RequestNum, StationID, @UserID
FROM BILLING..tbBillDailyBill
WHERE RequestNum = @RequestNum
GROUP BY IDNum, HospNum, RevenueID, ItemID, Description, RefNum, RequestNum, StationID
HAVING SUM(Amount) <> 0;
