-- The stock-card lines of a location in a period, for the consumption report and the inventory monitoring. What came back,
-- returned or revoked, is negative. It belongs to the station that it was issued to, wherever the patient lies by then.
-- Arguments: location, item or empty for all, station ID or empty for all, the period's first moment, the first moment
--   after it
-- Returns: Moved, Slip, IDNum, Patient, Code, Item, Quantity
-- To be fitted: tbInvStockcard (HospNum, RoomID, LocationID, TransDate, Quantity, Kind): a return is of kind "C" and positive, a
--   revocation negative; tbInvMaster (ItemName, Description), tbBillDailyBill (TransNum, StationID), the name columns of tbMaster
CREATE PROCEDURE Quorvin_GetStockMoves
    @LocationID varchar(4),
    @ItemID varchar(10),
    @StationID varchar(6),
    @Start datetime,
    @End datetime
AS
SELECT
    s.TransDate AS Moved,
    ISNULL(s.CreditMemoNum, s.RefNum) AS Slip,
    s.IDNum,
    m.LastName + ', ' + ISNULL(m.FirstName, '') AS Patient,
    s.ItemID AS Code,
    RTRIM(i.ItemName + ' ' + ISNULL(i.Description, '')) AS Item,
    CONVERT(float, CASE WHEN s.Kind = 'C' THEN -s.Quantity ELSE s.Quantity END) AS Quantity
FROM INVENTORY..tbInvStockcard s
LEFT JOIN INVENTORY..tbInvMaster i ON i.ItemID = s.ItemID
LEFT JOIN PATIENT_DATA..tbMaster m ON m.HospNum = s.HospNum
LEFT JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = ISNULL((
    SELECT TOP 1 issued.RoomID
    FROM INVENTORY..tbInvStockcard issued
    WHERE issued.IDNum = s.IDNum AND issued.RefNum = s.RefNum AND issued.ItemID = s.ItemID
    ORDER BY issued.SequenceNumber
), s.RoomID)
WHERE
    s.LocationID = @LocationID AND (@ItemID = '' OR s.ItemID = @ItemID)
    AND (@StationID = '' OR @StationID = ISNULL(r.StationID, (    -- an emergency visit has no room
        SELECT TOP 1 charged.StationID
        FROM BILLING..tbBillDailyBill charged
        WHERE charged.IDNum = s.IDNum AND charged.RefNum = s.RefNum AND charged.ItemID = s.ItemID
        ORDER BY charged.TransNum
    )))
    AND s.TransDate >= @Start AND s.TransDate < @End
ORDER BY s.TransDate, s.SequenceNumber;
