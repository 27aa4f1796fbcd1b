-- Charges the hours begun since the admission's tank was opened, less those that its slip has charged, under a
-- reference of its own. A slip that charged nothing for them leaves them all.
CREATE PROCEDURE Nurse_ComputePipeOxygen
    @IDNum varchar(10)
AS
SET NOCOUNT ON;
DECLARE @now datetime = GETDATE();
DECLARE @reference varchar(20), @slip varchar(20), @hospNum varchar(10), @item varchar(10), @station varchar(6), @hours money, @price money;
SELECT
    @reference = 'OX' + CONVERT(varchar(10), TransNum), @slip = RefNum, @hospNum = HospNum, @item = ItemID, @station = StationID,
    @hours = DATEDIFF(second, OpeningTime, @now) / 3600 + 1, @price = ISNULL(Amount, 0)
FROM STATION..tbOpenCloseTank
WHERE IDNum = @IDNum AND Status = 1;
SELECT @hours = @hours - ISNULL(SUM(Quantity), 0)
FROM BILLING..tbBillDailyBill
WHERE IDNum = @IDNum AND RefNum = @slip AND RevenueID = 'OX' AND ItemID = @item AND Amount <> 0;
IF @reference IS NULL OR @hours <= 0
    RETURN;
DECLARE @amount money = @hours * @price;
DECLARE @description varchar(120) = (
    SELECT OtherRevenue FROM BUILD_FILE..tbCoOtherRevenue WHERE OtherSectionID = 'OX' AND OtherRevenueID = @item
);
EXEC STATION..Nurse_AppendCharging
    @hospNum, @IDNum, @item, @amount, @hours, @now, 'OX', 'X', 'AUTO', @description, 'I', 'D', '', @station, '', @reference, '';
