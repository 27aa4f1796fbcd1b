-- Takes away the reading of a revoked charge or assessment, so that the tank stands again where it stood before
-- Arguments: admission number, number of the charge slip or assessment, item code
-- Returns: nothing
-- To be fitted: tbCSROxygen (IDNum, RefNum)
CREATE PROCEDURE Quorvin_RevokeOxygenReading
    @IDNum varchar(10),
    @RefNum varchar(20),
    @ItemID varchar(10)
AS
SET NOCOUNT ON;
DELETE FROM INVENTORY..tbCSROxygen WHERE IDNum = @IDNum AND RefNum = @RefNum AND ItemID = @ItemID;
