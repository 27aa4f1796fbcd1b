-- Takes the fees of a discharge order away, before they are stored anew
-- Arguments: admission number
-- Returns: nothing
-- To be fitted: tbNurseProfFees (IDNum)
CREATE PROCEDURE Quorvin_ClearProfessionalFees
    @IDNum varchar(10)
AS
SET NOCOUNT ON;
DELETE FROM STATION..tbNurseProfFees WHERE IDNum = @IDNum;
