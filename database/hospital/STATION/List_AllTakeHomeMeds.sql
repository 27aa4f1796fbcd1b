-- An admission's take-home lines, the newest first. Those of an earlier station are listed too, or they would be asked for again.
CREATE PROCEDURE List_AllTakeHomeMeds
    @HospNum varchar(10),
    @IDNum varchar(10),
    @StationID varchar(6)
AS
SELECT
    RevenueID, ItemID, Description, Quantity, Amount,
    CASE RECORDSTATUS WHEN 'R' THEN 'REVOKED' WHEN 'X' THEN ReferenceNum ELSE 'PENDING' END AS Status, REQUESTNUM
FROM STATION..TBNURSEHOMEMEDS
WHERE HospNum = @HospNum AND IDNum = @IDNum
ORDER BY REQUESTNUM DESC;
