-- Issues and bills one pending line, or revokes it for want of stock. For a generic the cheapest brand in stock is taken.
-- The number is in one of the two tables of requests, never in both.
CREATE PROCEDURE IssueRequest
    @RequestNum int,
    @Issued datetime = NULL    -- now, unless the hospital is being made
AS
SET NOCOUNT ON;
DECLARE @now datetime = ISNULL(@Issued, GETDATE());
DECLARE @department varchar(2), @asked varchar(10), @isGeneric varchar(1), @quantity money, @amount money;
SELECT @department = RevenueID, @asked = ItemID, @isGeneric = ISNULL(ByGeneric, ''), @quantity = Quantity, @amount = Amount
FROM TRIAL..StockRequests
WHERE RequestNum = @RequestNum;
DECLARE @location varchar(4) = (SELECT LocationID FROM BUILD_FILE..tbCoRevenueCode WHERE RevenueID = @department);
DECLARE @slip varchar(12) = @department + CONVERT(varchar(10), @RequestNum);

DECLARE @item varchar(10), @brand varchar(120), @price money;
SELECT TOP 1 @item = i.ItemID, @brand = CASE WHEN @isGeneric = '1' THEN i.ItemName END, @price = s.SellingPriceIn
FROM INVENTORY..tbInvMaster i
INNER JOIN INVENTORY..tbInvent s ON s.ItemID = i.ItemID AND s.LocationID = @location
WHERE CASE WHEN @isGeneric = '1' THEN i.GenericID ELSE i.ItemID END = @asked AND ISNULL(i.Inactive, 0) = 0 AND s.OnHand >= @quantity
ORDER BY s.SellingPriceIn, i.ItemID;
IF @item IS NULL
BEGIN
    UPDATE STATION..tbNurseCommunicationFile
    SET RecordStatus = 'R', RevokeDate = @now, RevokeBy = 'DEPT', RevokeReason = 'Not enough stock'
    WHERE RequestNum = @RequestNum;
    UPDATE STATION..TBNURSEHOMEMEDS SET RECORDSTATUS = 'R', REVOKE_DATE = @now, REVOKE_USERID = 'DEPT' WHERE REQUESTNUM = @RequestNum;
    RETURN;
END;
IF @isGeneric = '1' OR @amount IS NULL
    SET @amount = @price * @quantity;

UPDATE INVENTORY..tbInvent SET OnHand = OnHand - @quantity WHERE LocationID = @location AND ItemID = @item;
INSERT INTO INVENTORY..tbInvStockcard (
    HospNum, IDNum, PatientType, RoomID, ItemID, LocationID, RevenueID, Kind, TransDate, RefNum, RequestNum, Quantity, Amount,
    DosageID, Doctor, UserID
)
SELECT
    r.HospNum, r.IDNum, 'I', p.RoomID, @item, @location, @department, '', @now, @slip, @RequestNum, @quantity, @amount,
    r.Dosage, r.DoctorID, 'DEPT'
FROM TRIAL..StockRequests r
LEFT JOIN PATIENT_DATA..tbPatient p ON p.IDNum = r.IDNum
WHERE r.RequestNum = @RequestNum;

UPDATE STATION..tbNurseCommunicationFile
SET
    RecordStatus = 'X', ProcessDate = @now, ProcessBy = 'DEPT', ReferenceNum = @slip, ItemID = @item,
    Description = ISNULL(@brand, Description), Amount = @amount
WHERE RequestNum = @RequestNum;
UPDATE STATION..tbNurseLogBook SET ItemID = @item, Description = ISNULL(@brand, Description), Amount = @amount WHERE RequestNum = @RequestNum;
EXEC BILLING..Bill_AppendRequests @slip;

UPDATE STATION..TBNURSEHOMEMEDS
SET
    RECORDSTATUS = 'X', ProcessDate = @now, ProcessBy = 'DEPT', ReferenceNum = @slip, ItemID = @item,
    Description = ISNULL(@brand, Description), Amount = @amount
WHERE REQUESTNUM = @RequestNum;
INSERT INTO BILLING..tbBillDailyBill (
    HospNum, IDNum, TransDate, RevenueID, ItemID, Description, Quantity, Amount, RefNum, RequestNum, StationID, UserID
)
SELECT HospNum, IDNum, @now, RevenueID, ItemID, Description, Quantity, Amount, @slip, REQUESTNUM, StationID, 'DEPT'
FROM STATION..TBNURSEHOMEMEDS
WHERE REQUESTNUM = @RequestNum;
