-- How far an admission has come from its discharge order to its paid bill
-- Arguments: admission number
-- Returns: Step, Item, Done (1 or 0), DoneDate, in the order of the steps
-- To be fitted: tbNurseDischargeNotice (TransDate, PrintDate), tbClearedDepartments and its columns, tbPatient (BillingDate),
--   tbCoRevenueCode (ItemName), tbBillDailyBill (TransDate, RevenueID), and that it holds payments as negative lines of "PY"
CREATE PROCEDURE Quorvin_GetBillingChecklist
    @IDNum varchar(10)
AS
SET NOCOUNT ON;
DECLARE @state varchar(1), @sent datetime, @printed datetime, @closed datetime, @paid datetime, @isPaid int = 0;
SELECT @state = RecordStatus, @sent = TransDate, @printed = PrintDate
FROM STATION..tbNurseDischargeNotice
WHERE IDNum = @IDNum AND RecordStatus IN ('F', 'P');
SELECT @closed = BillingDate FROM PATIENT_DATA..tbPatient WHERE IDNum = @IDNum;
IF @closed IS NOT NULL AND (SELECT ISNULL(SUM(Amount), 0) FROM BILLING..tbBillDailyBill WHERE IDNum = @IDNum) < 0.01
    SELECT @isPaid = 1, @paid = MAX(TransDate) FROM BILLING..tbBillDailyBill WHERE IDNum = @IDNum AND RevenueID = 'PY';

SELECT 1 AS Step, 'Discharge order sent' AS Item, CASE WHEN @state IS NULL THEN 0 ELSE 1 END AS Done, @sent AS DoneDate
UNION
SELECT 2, 'Printed by Billing', CASE WHEN @state = 'P' THEN 1 ELSE 0 END, @printed
UNION
SELECT 3, 'Cleared by ' + COALESCE(r.ItemName, b.RevenueID), CASE WHEN c.ClearDate IS NULL THEN 0 ELSE 1 END, c.ClearDate
FROM BILLING..tbBillDailyBill b
LEFT JOIN BUILD_FILE..tbCoRevenueCode r ON r.RevenueID = b.RevenueID
LEFT JOIN STATION..tbClearedDepartments c ON c.IDNum = b.IDNum AND c.RevenueID = b.RevenueID
WHERE b.IDNum = @IDNum AND b.RevenueID <> 'PY'
UNION
SELECT 4, 'Account closed', CASE WHEN @closed IS NULL THEN 0 ELSE 1 END, @closed
UNION
SELECT 5, 'Paid', @isPaid, @paid
ORDER BY Step, Item;
