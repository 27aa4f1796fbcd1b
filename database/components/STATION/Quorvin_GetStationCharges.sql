-- The bill lines that a station posted or requested in a period, for the four income reports. Returns and revocations are
-- negative; what was paid, also out of a fund, is left out.
-- Arguments: station ID or empty for all, the period's first moment, the first moment after it
-- Returns: Posted, Slip, IDNum, Patient, Department, ItemID, Item, Quantity, Amount
-- To be fitted: tbBillDailyBill (TransNum, HospNum, TransDate, RevenueID, Description, Quantity, StationID, the codes of payments),
--   tbCoRevenueCode (ItemName), the name columns of tbMaster
CREATE PROCEDURE Quorvin_GetStationCharges
    @StationID varchar(6),
    @Start datetime,
    @End datetime
AS
SELECT
    b.TransDate AS Posted,
    b.RefNum AS Slip,
    b.IDNum,
    m.LastName + ', ' + ISNULL(m.FirstName, '') AS Patient,
    ISNULL(d.ItemName, b.RevenueID) AS Department,
    b.ItemID,
    b.Description AS Item,
    CONVERT(float, b.Quantity) AS Quantity,
    b.Amount
FROM BILLING..tbBillDailyBill b
LEFT JOIN PATIENT_DATA..tbMaster m ON m.HospNum = b.HospNum
LEFT JOIN BUILD_FILE..tbCoRevenueCode d ON d.RevenueID = b.RevenueID
WHERE
    (@StationID = '' OR b.StationID = @StationID) AND b.TransDate >= @Start AND b.TransDate < @End
    AND b.RevenueID NOT IN ('PY', 'CP')
ORDER BY b.TransDate, b.TransNum;
