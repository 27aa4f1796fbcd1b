-- What an admission got of medicines or of supplies. Modes 2 and 3 list each transaction, 4 the slips, 5 the items with
-- what is left of them. An empty item or reference stands for all, as does a location that is left out. The reference is
-- a slip or the number of a request; what came back knows only its slip. An issue without a request answers to the number
-- that the stations' medicine list gives it, 8,000,000 plus its line.
CREATE PROCEDURE Drug_ListPosted
    @IsSupply int,
    @IDNum varchar(10),
    @Mode int,
    @ItemID varchar(10),
    @Reference varchar(20),
    @LocationID varchar(4)
AS
SET NOCOUNT ON;
SELECT @ItemID = ISNULL(@ItemID, ''), @Reference = ISNULL(@Reference, '');
DECLARE @slipOfRequest varchar(20) = (
    SELECT MIN(RefNum) FROM INVENTORY..tbInvStockcard
    WHERE IDNum = @IDNum AND CONVERT(varchar(20), ISNULL(RequestNum, 8000000 + SequenceNumber)) = @Reference
);
IF @Mode IN (2, 3)
    SELECT
        p.TransDate, ISNULL(p.CreditMemoNum, p.RefNum) AS Reference,
        ISNULL(u.LastName + ', ' + ISNULL(u.FirstName, ''), p.UserID) AS IssuedBy, p.ItemName, p.ItemID, p.Kind,
        ABS(p.Quantity) AS Quantity, ABS(p.Amount) AS Amount, p.UserID AS Encoder, p.RefNum AS ChargeSlip,
        p.Location, p.DosageID, p.RequestNum, p.Remarks
    FROM INVENTORY..PostedItems p
    LEFT JOIN PASSWORD..tbPasswordMain u ON u.EmployeeID = p.UserID
    WHERE
        p.IDNum = @IDNum AND p.IsSupply = @IsSupply AND @ItemID IN ('', p.ItemID)
        AND (@LocationID IS NULL OR p.LocationID = @LocationID)
        AND (
            @Reference IN ('', p.RefNum, CONVERT(varchar(20), ISNULL(p.RequestNum, 8000000 + p.SequenceNumber)))
            OR (p.Kind = 'Returned' AND p.RefNum = @slipOfRequest)
        )
    ORDER BY p.TransDate, p.SequenceNumber;
ELSE IF @Mode = 4
    SELECT RefNum AS ChargeSlip
    FROM INVENTORY..PostedItems
    WHERE
        IDNum = @IDNum AND IsSupply = @IsSupply AND @ItemID IN ('', ItemID)
        AND (@LocationID IS NULL OR LocationID = @LocationID)
    GROUP BY RefNum
    ORDER BY MIN(SequenceNumber);
ELSE
    SELECT ItemName, ItemID, SUM(Quantity) AS Quantity
    FROM INVENTORY..PostedItems
    WHERE
        IDNum = @IDNum AND IsSupply = @IsSupply AND @ItemID IN ('', ItemID)
        AND (@LocationID IS NULL OR LocationID = @LocationID)
        AND (
            @Reference IN ('', RefNum, CONVERT(varchar(20), ISNULL(RequestNum, 8000000 + SequenceNumber)))
            OR (Kind = 'Returned' AND RefNum = @slipOfRequest)
        )
    GROUP BY ItemName, ItemID
    ORDER BY ItemName;
