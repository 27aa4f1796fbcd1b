-- Every line on which the drug was issued to the admission
CREATE PROCEDURE sp_Nurse_Get_Patient_Administered_Medicines_PerItem
    @IDNum varchar(10),
    @ItemID varchar(10)
AS
SELECT CONVERT(varchar(23), TransDate, 121) AS TransDate, Description, ItemID, Issued, Given, RequestNum
FROM STATION..Quorvin_PatientMedicines
WHERE IDNum = @IDNum AND ItemID = @ItemID
ORDER BY TransDate, SequenceNumber;
