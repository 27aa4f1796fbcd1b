-- How many of its item one laboratory request asks for
-- Arguments: admission number, request number
-- Returns: Quantity, in at most one row
-- To be fitted: tbNurseCommunicationFile (Quantity)
CREATE PROCEDURE Quorvin_GetRequestedQuantity
    @IDNum varchar(10),
    @RequestNum varchar(20)
AS
SELECT Quantity
FROM STATION..tbNurseCommunicationFile
WHERE IDNum = @IDNum AND RevenueID = 'LB' AND RequestNum = @RequestNum;
