-- How much is still on the ward of what was issued: neither the patient's own, nor given, nor declared unused.
-- The lots of one request are counted together, for one's doses may have left what is unused in another.
-- @Mode "2" asks for one item or generic, any other for all medicines. What rounding leaves of a divided vial is nothing.
CREATE PROCEDURE Check_NotAdministeredMeds
    @IDNum varchar(10),
    @ItemID varchar(10),
    @Mode varchar(1)
AS
SELECT ISNULL(SUM(Remainder), 0) AS Unused
FROM (
    SELECT SUM(m.Issued) - MAX(m.FromPatient) - SUM(m.Given) - SUM(m.Unused) AS Remainder
    FROM STATION..Quorvin_PatientMedicines m
    INNER JOIN INVENTORY..tbInvMaster i ON i.ItemID = m.ItemID
    WHERE m.IDNum = @IDNum AND (@Mode <> '2' OR @ItemID IN (i.ItemID, i.GenericID))
    GROUP BY m.RequestNum, m.ItemID
) medicines
WHERE Remainder > 0.001;
