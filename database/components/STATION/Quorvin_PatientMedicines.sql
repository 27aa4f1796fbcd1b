-- Each line of the medicine list with what became of it, as the screen and the medication sheet count it
-- Arguments: none, it is a view
-- Returns: IDNum, ItemID, Description, Dosage, RequestNum, OrderDate, SequenceNumber, RefNum, TransDate, Issued, FromPatient,
--   Given, Unused
-- To be fitted: the columns of tbNursePatientMedicines, tbNurse_AdministeredMedicines (IDNum, RequestNum, Quantity), tbInvStockcard
--   (TransDate). It must count as sp_Nurse_GetPatientMedicines does.
CREATE VIEW Quorvin_PatientMedicines
AS
SELECT
    m.IDNum, m.ItemID, m.Description, m.Dosage, m.RequestNum, m.OrderDate, m.SequenceNumber, m.RefNum, s.TransDate,
    CONVERT(float, m.Quantity) AS Issued, CONVERT(float, ISNULL(m.QtyFromPatient, 0)) AS FromPatient,
    ISNULL((SELECT SUM(d.Quantity) FROM STATION..tbNurse_AdministeredMedicines d WHERE d.IDNum = m.IDNum AND d.RequestNum = m.RequestNum), 0) AS Given,
    CONVERT(float, ISNULL(s.QuantityRec, 0)) AS Unused
FROM STATION..tbNursePatientMedicines m
INNER JOIN INVENTORY..tbInvStockcard s ON s.SequenceNumber = m.SequenceNumber;
