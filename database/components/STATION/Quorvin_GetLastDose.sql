-- The latest dose that was given of one line of a patient's medicines
-- Arguments: admission number, item, request number of the medicine
-- Returns: TransNum, Quantity in issued units; no row without a dose
-- To be fitted: tbNurse_AdministeredMedicines (IDNum, ItemID, RequestNum, Quantity)
CREATE PROCEDURE Quorvin_GetLastDose
    @IDNum varchar(10),
    @ItemID varchar(10),
    @RequestNum varchar(20)
AS
SELECT TOP 1 TransNum, CONVERT(float, Quantity) AS Quantity
FROM STATION..tbNurse_AdministeredMedicines
WHERE IDNum = @IDNum AND ItemID = @ItemID AND RequestNum = @RequestNum
ORDER BY TransNum DESC;
