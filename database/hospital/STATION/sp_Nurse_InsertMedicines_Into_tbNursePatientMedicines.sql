-- Brings an admission's list of medicines up to date with the stock card. What nurses have corrected stays.
CREATE PROCEDURE sp_Nurse_InsertMedicines_Into_tbNursePatientMedicines
    @IDNum varchar(10)
AS
SET NOCOUNT ON;
INSERT INTO STATION..tbNursePatientMedicines (SequenceNumber, RequestNum, RefNum, IDNum, ItemID, Description, Dosage, Quantity)
SELECT i.SequenceNumber, ISNULL(i.RequestNum, 8000000 + i.SequenceNumber), i.RefNum, i.IDNum, i.ItemID, i.ItemName, i.DosageID, i.Quantity
FROM STATION..IssuedMedicines i
WHERE i.IDNum = @IDNum AND NOT EXISTS (SELECT 1 FROM STATION..tbNursePatientMedicines m WHERE m.SequenceNumber = i.SequenceNumber);

UPDATE STATION..tbNursePatientMedicines
SET
    Quantity = (
        SELECT CASE WHEN i.CameBack <= 0 THEN i.Quantity WHEN i.CameBack < i.Quantity THEN i.Quantity - i.CameBack ELSE 0 END
        FROM STATION..IssuedMedicines i
        WHERE i.SequenceNumber = tbNursePatientMedicines.SequenceNumber
    )
WHERE IDNum = @IDNum;
