-- The latest first. It goes by the admission number alone.
CREATE PROCEDURE List_AllCharges
    @HospNum varchar(10),
    @IDNum varchar(10),
    @StationID varchar(6) = NULL
AS
SELECT RevenueID, ItemID, Description, Quantity, Amount, RefNum, TransDate, UserID, LocationID, PackageID, DosageID
FROM STATION..PostedCharges
WHERE IDNum = @IDNum
ORDER BY TransDate DESC, RefNum DESC, LocationID, LineNum;
