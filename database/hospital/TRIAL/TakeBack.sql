-- Posts one return request as a station would, but no more of it than is left. With nothing left it is revoked.
CREATE PROCEDURE TakeBack
    @TransNum int
AS
SET NOCOUNT ON;
DECLARE @now datetime = GETDATE();
DECLARE @person varchar(10), @admission varchar(10), @credit varchar(2), @slip varchar(20), @item varchar(10), @memo varchar(20);
DECLARE @quantity money, @amount money, @station varchar(6), @reason varchar(500);
SELECT
    @person = HospNum, @admission = IDNum, @credit = RevenueID, @slip = ChargeSlip, @item = ItemID, @memo = CreditMemo,
    @quantity = Quantity, @amount = Amount, @station = StationID, @reason = Remarks
FROM INVENTORY..tbPharmaCommunication
WHERE TransNum = @TransNum;
DECLARE @left money = (SELECT SUM(Quantity) FROM INVENTORY..PostedItems WHERE IDNum = @admission AND RefNum = @slip AND ItemID = @item);
IF ISNULL(@left, 0) <= 0
BEGIN
    UPDATE INVENTORY..tbPharmaCommunication SET RecordStatus = 'R' WHERE TransNum = @TransNum;
    RETURN;
END;
IF @quantity > @left
BEGIN
    SET @amount = ROUND(@amount * @left / @quantity, 2);
    SET @quantity = @left;
END;

DECLARE @location varchar(4) = CASE @credit WHEN 'CC' THEN '21' ELSE '20' END;
DECLARE @type varchar(1) = CASE WHEN @admission LIKE '%B' THEN 'O' ELSE 'I' END;
DECLARE @room varchar(10) = (SELECT RoomID FROM PATIENT_DATA..tbPatient WHERE IDNum = @admission);
EXEC STATION..Quorvin_AppendStockCard
    @person, @admission, @type, @room, @item, @location, @credit, 'C', @now, @slip, @memo, @quantity, @left, @amount, '', '', 'DEPT';
EXEC STATION..sp_Nurse_Append_tbBillAdjustInfo @admission, @credit, @item, @amount, '', @quantity, @memo, @reason;
UPDATE INVENTORY..tbInvStockcard SET Remarks = @reason WHERE CreditMemoNum = @memo;
UPDATE STATION..tbNurseLogBook SET StationID = @station WHERE IDNum = @admission AND RevenueID = @credit AND ItemID = @item AND ReferenceNum = @slip;
UPDATE INVENTORY..tbPharmaCommunication
SET RecordStatus = 'X', isPosted = 1, Quantity = @quantity, Amount = @amount
WHERE TransNum = @TransNum;
