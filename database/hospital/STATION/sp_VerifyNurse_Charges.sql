-- What is left of a charge after reversals and returns. A medicine or supply is also found under the code that its stock
-- card used. What the ward's own stock issued goes back to the pharmacy, and is gone from the charge all the same.
CREATE PROCEDURE sp_VerifyNurse_Charges
    @IDNum varchar(10),
    @ItemID varchar(10),
    @RefNum varchar(20),
    @RevenueID varchar(2)
AS
DECLARE @stockLeft money = (SELECT SUM(Amount) FROM INVENTORY..PostedItems WHERE IDNum = @IDNum AND ItemID = @ItemID AND RefNum = @RefNum);
IF EXISTS (SELECT 1 FROM STATION..PostedCharges WHERE IDNum = @IDNum AND ItemID = @ItemID AND RefNum = @RefNum AND RevenueID = @RevenueID)
    SELECT CASE WHEN MAX(LocationID) <> '' AND @stockLeft < SUM(Amount) THEN @stockLeft ELSE SUM(Amount) END AS Amount
    FROM STATION..PostedCharges
    WHERE IDNum = @IDNum AND ItemID = @ItemID AND RefNum = @RefNum AND RevenueID = @RevenueID;
ELSE
    SELECT SUM(Amount) AS Amount
    FROM INVENTORY..PostedItems
    WHERE IDNum = @IDNum AND ItemID = @ItemID AND RefNum = @RefNum
    GROUP BY ItemID;
