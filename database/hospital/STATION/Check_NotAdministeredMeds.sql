-- How much is still on the ward of what was issued: neither the patient's own, nor given, nor declared unused.
-- @Mode "2" asks for one item or generic, any other for all medicines. What rounding leaves of a divided vial is nothing.
CREATE PROCEDURE Check_NotAdministeredMeds
    @IDNum varchar(10),
    @ItemID varchar(10),
    @Mode varchar(1)
AS
SELECT ISNULL(SUM(Remainder), 0) AS Unused
FROM (
    SELECT
        CONVERT(float, m.Quantity - ISNULL(m.QtyFromPatient, 0) - ISNULL(s.QuantityRec, 0))
        - ISNULL((SELECT SUM(d.Quantity) FROM STATION..tbNurse_AdministeredMedicines d WHERE d.IDNum = m.IDNum AND d.RequestNum = m.RequestNum), 0)
            AS Remainder
    FROM STATION..tbNursePatientMedicines m
    INNER JOIN INVENTORY..tbInvStockcard s ON s.SequenceNumber = m.SequenceNumber
    INNER JOIN INVENTORY..tbInvMaster i ON i.ItemID = m.ItemID
    WHERE m.IDNum = @IDNum AND (@Mode <> '2' OR @ItemID IN (i.ItemID, i.GenericID))
) medicines
WHERE Remainder > 0.001;
