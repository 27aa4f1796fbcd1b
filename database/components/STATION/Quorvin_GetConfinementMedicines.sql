-- The medicines issued during one admission, from the pharmacy and from ward stock, as the medication sheet lists them
-- Arguments: admission number
-- Returns: TransDate, DrugName, Dosage, Quantity (less what came back)
-- To be fitted: the view Quorvin_PatientMedicines
CREATE PROCEDURE Quorvin_GetConfinementMedicines
    @IDNum varchar(10)
AS
SELECT TransDate, Description AS DrugName, Dosage, Issued AS Quantity
FROM STATION..Quorvin_PatientMedicines
WHERE IDNum = @IDNum AND (Issued > 0 OR FromPatient > 0 OR Given > 0)
ORDER BY TransDate, SequenceNumber;
