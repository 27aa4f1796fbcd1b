-- The medicines that the pharmacy gave out during one admission
-- Arguments: admission number
-- Returns: TransDate, DrugName, Dosage, Quantity
-- To be fitted: tbNurseCommunicationFile (Description, Quantity, Dosage, ProcessDate)
CREATE PROCEDURE Quorvin_GetConfinementMedicines
    @IDNum varchar(10)
AS
SELECT ProcessDate AS TransDate, Description AS DrugName, Dosage, CONVERT(float, Quantity) AS Quantity
FROM STATION..tbNurseCommunicationFile
WHERE IDNum = @IDNum AND RevenueID = 'PH' AND RecordStatus = 'X'
ORDER BY ProcessDate, RequestNum;
