-- Writes one line of the stock card, moves the location's stock, and enters the line in the bill and the log-book.
-- It runs in the caller's transaction.
-- Arguments: as named below. Kind is empty for an issue, "D" for a revocation with negative numbers, "C" for a return
--     with positive ones.
-- Returns: SequenceNumber of the new line
-- To be fitted: tbInvent and its columns; the columns of tbInvStockcard other than IDNum, ItemID, RefNum and
--     CreditMemoNum, and that SequenceNumber is its identity column; tbBillDailyBill (TransNum, HospNum, TransDate,
--     RevenueID, Description, Quantity, StationID, UserID); tbNurseLogBook (HospNum, TransDate, Description, Quantity,
--     UserID); that what comes back is a negative line in these two; tbInvMaster (ItemName, Description).
--     Where the hospital's own triggers bill a line of the stock card, the two last INSERTs must go.
CREATE PROCEDURE Quorvin_AppendStockCard
    @HospNum varchar(10),
    @IDNum varchar(10),
    @PatientType varchar(1),
    @RoomID varchar(10),
    @ItemID varchar(10),
    @LocationID varchar(4),
    @RevenueID varchar(3),
    @Kind varchar(1),
    @TransDate datetime,
    @RefNum varchar(20),
    @CreditMemoNum varchar(20),
    @Quantity money,
    @QuantityIssued money,
    @Amount money,
    @DosageID varchar(40),
    @Doctor varchar(80),
    @UserID varchar(10),
    @StationID varchar(6) = NULL
AS
SET NOCOUNT ON;
DECLARE @description varchar(120) = (
    SELECT RTRIM(RTRIM(i.ItemName) + ' ' + ISNULL(i.Description, ''))
    FROM INVENTORY..tbInvMaster i
    INNER JOIN INVENTORY..tbInvent s ON s.ItemID = i.ItemID AND s.LocationID = @LocationID
    WHERE i.ItemID = @ItemID
);
IF @description IS NULL
BEGIN
    DECLARE @refusal varchar(100) = 'Item ' + @ItemID + ' is not kept at location ' + @LocationID + '.';
    RAISERROR(@refusal, 16, 1);
    RETURN;
END;
DECLARE @sign int = CASE WHEN @Kind = 'C' THEN -1 ELSE 1 END;
DECLARE @station varchar(6);
IF @Kind <> ''    -- what comes back is taken from the station that has charged it
    SELECT TOP 1 @station = StationID
    FROM BILLING..tbBillDailyBill
    WHERE IDNum = @IDNum AND RefNum = @RefNum AND ItemID = @ItemID AND Quantity > 0
    ORDER BY TransNum;
IF @station IS NULL
    SELECT @station = StationID FROM BUILD_FILE..tbCoRoom WHERE RoomID = @RoomID;
IF @station IS NULL    -- an emergency visit has no room
    SET @station = @StationID;

UPDATE INVENTORY..tbInvent SET OnHand = OnHand - @sign * @Quantity WHERE LocationID = @LocationID AND ItemID = @ItemID;
INSERT INTO INVENTORY..tbInvStockcard (
    HospNum, IDNum, PatientType, RoomID, ItemID, LocationID, RevenueID, Kind, TransDate, RefNum, CreditMemoNum, Quantity,
    QuantityIssued, Amount, DosageID, Doctor, UserID
)
VALUES (
    @HospNum, @IDNum, @PatientType, @RoomID, @ItemID, @LocationID, @RevenueID, @Kind, @TransDate, @RefNum,
    NULLIF(@CreditMemoNum, ''), @Quantity, @QuantityIssued, @Amount, @DosageID, @Doctor, @UserID
);
DECLARE @line int = SCOPE_IDENTITY();
INSERT INTO BILLING..tbBillDailyBill (HospNum, IDNum, TransDate, RevenueID, ItemID, Description, Quantity, Amount, RefNum, StationID, UserID)
VALUES (@HospNum, @IDNum, @TransDate, @RevenueID, @ItemID, @description, @sign * @Quantity, @sign * @Amount, @RefNum, @station, @UserID);
INSERT INTO STATION..tbNurseLogBook (HospNum, IDNum, TransDate, RevenueID, ItemID, Description, Quantity, Amount, ReferenceNum, StationID, UserID)
VALUES (@HospNum, @IDNum, @TransDate, @RevenueID, @ItemID, @description, @sign * @Quantity, @sign * @Amount, @RefNum, @station, @UserID);
SELECT @line AS SequenceNumber;
