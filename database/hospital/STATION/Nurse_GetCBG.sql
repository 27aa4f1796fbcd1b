-- An admission's glucose tests, one for each charge slip, the latest first. A revoked one is left out unless it has a result.
CREATE PROCEDURE Nurse_GetCBG
    @IDNum varchar(10)
AS
SELECT
    c.RefNum AS [REF. NO], c.TransDate AS [TRANS. DATE], c.Description AS [Exam Name], g.Result, g.Unit, g.NormalVal AS [Normal Values],
    g.PerformedBy AS [Performed By], g.DatePerformed AS [Date Performed], g.ResultDate AS [RESULT DATE],
    CASE g.ResultStatus WHEN 'V' THEN g.validatedBy END AS [Validated By],
    CASE g.ResultStatus WHEN 'V' THEN g.DateValidated END AS [Date Validated], '' AS Pathologist, g.Remarks
FROM (
    SELECT RefNum, MIN(TransDate) AS TransDate, MIN(Description) AS Description, SUM(Quantity) AS Quantity
    FROM BILLING..tbBillDailyBill
    WHERE
        IDNum = @IDNum
        AND RevenueID IN (SELECT value FROM STATION..tbNurseSetup WHERE Field = 'GlucoseRevenue')
        AND ItemID IN (SELECT value FROM STATION..tbNurseSetup WHERE Field = 'GlucoseCode')
    GROUP BY RefNum
) c
LEFT JOIN STATION..tbGlucoseResult g ON g.IDNo = @IDNum AND g.RefNo = c.RefNum
WHERE c.Quantity > 0 OR g.RefNo IS NOT NULL
ORDER BY c.TransDate DESC, c.RefNum DESC;
