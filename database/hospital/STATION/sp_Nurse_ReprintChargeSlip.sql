-- Puts the lines of a slip into the print table; the number alone is enough
CREATE PROCEDURE sp_Nurse_ReprintChargeSlip
    @RefNum varchar(20),
    @StationID varchar(6) = NULL,
    @IDNum varchar(10) = NULL
AS
SET NOCOUNT ON;
DECLARE @station varchar(6) = ISNULL(@StationID, '');
DECLARE @admission varchar(10) = ISNULL(@IDNum, (SELECT MIN(IDNum) FROM BILLING..tbBillDailyBill WHERE RefNum = @RefNum));
DELETE FROM STATION..tbNurseChargePrintTerminal WHERE StationID = @station AND IDNum = @admission;
INSERT INTO STATION..tbNurseChargePrintTerminal (StationID, IDNum, RevenueID, ItemID, Description, Quantity, Amount)
SELECT @station, IDNum, RevenueID, ItemID, Description, Quantity, Amount
FROM STATION..PostedCharges
WHERE IDNum = @admission AND RefNum = @RefNum;
