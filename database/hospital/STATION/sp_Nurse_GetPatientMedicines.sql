CREATE PROCEDURE sp_Nurse_GetPatientMedicines
    @IDNum varchar(10)
AS
SELECT ItemID, Description, Dosage, Issued, Given, RequestNum, FromPatient, OrderDate, Unused, SequenceNumber, RefNum
FROM STATION..Quorvin_PatientMedicines
WHERE IDNum = @IDNum
ORDER BY Description, SequenceNumber;
