-- Each line of the medicine list with what became of it, as the screen and the medication sheet count it
-- Arguments: none, it is a view
-- Returns: IDNum, ItemID, Description, Dosage, RequestNum, OrderDate, SequenceNumber, RefNum, TransDate, Issued, FromPatient,
--   Given, Unused
-- To be fitted: the columns of tbNursePatientMedicines, tbNurse_AdministeredMedicines (IDNum, ItemID, RequestNum, Quantity),
--   tbInvStockcard (TransDate). It must count as sp_Nurse_GetPatientMedicines does.
CREATE VIEW Quorvin_PatientMedicines
AS
SELECT
    IDNum, ItemID, Description, Dosage, RequestNum, OrderDate, SequenceNumber, RefNum, TransDate, Issued, FromPatient,
    -- The doses of a request use up one lot after the other
    CASE
        WHEN Doses <= InEarlierLots THEN 0
        WHEN Doses > InEarlierLots + Issued AND HasLaterLot = 1 THEN Issued
        ELSE Doses - InEarlierLots
    END AS Given,
    Unused
FROM (
    SELECT
        m.IDNum, m.ItemID, m.Description, m.Dosage, m.RequestNum, m.OrderDate, m.SequenceNumber, m.RefNum, s.TransDate,
        CONVERT(float, m.Quantity) AS Issued, CONVERT(float, ISNULL(m.QtyFromPatient, 0)) AS FromPatient,
        ISNULL((SELECT SUM(d.Quantity) FROM STATION..tbNurse_AdministeredMedicines d WHERE d.IDNum = m.IDNum AND d.RequestNum = m.RequestNum AND d.ItemID = m.ItemID), 0) AS Doses,
        CONVERT(float, ISNULL((SELECT SUM(e.Quantity) FROM STATION..tbNursePatientMedicines e WHERE e.IDNum = m.IDNum AND e.RequestNum = m.RequestNum AND e.ItemID = m.ItemID AND e.SequenceNumber < m.SequenceNumber), 0)) AS InEarlierLots,
        CASE WHEN EXISTS (SELECT 1 FROM STATION..tbNursePatientMedicines l WHERE l.IDNum = m.IDNum AND l.RequestNum = m.RequestNum AND l.ItemID = m.ItemID AND l.SequenceNumber > m.SequenceNumber) THEN 1 ELSE 0 END AS HasLaterLot,
        CONVERT(float, ISNULL(s.QuantityRec, 0)) AS Unused
    FROM STATION..tbNursePatientMedicines m
    INNER JOIN INVENTORY..tbInvStockcard s ON s.SequenceNumber = m.SequenceNumber
) lots;
