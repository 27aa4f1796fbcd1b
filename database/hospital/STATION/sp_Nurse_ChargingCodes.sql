-- Without a station, all that any station may charge for
CREATE PROCEDURE sp_Nurse_ChargingCodes
    @StationID varchar(6) = NULL
AS
SELECT r.RevenueID, r.ItemName
FROM STATION..tbNurseChargingCodes c
INNER JOIN BUILD_FILE..tbCoRevenueCode r ON r.RevenueID = c.RevenueID
WHERE ISNULL(@StationID, '') = '' OR c.StationID = @StationID
GROUP BY r.RevenueID, r.ItemName
ORDER BY MIN(c.Position);
