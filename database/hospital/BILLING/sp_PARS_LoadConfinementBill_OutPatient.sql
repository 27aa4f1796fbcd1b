CREATE PROCEDURE sp_PARS_LoadConfinementBill_OutPatient
    @IDNum varchar(10)
AS
SELECT
    ISNULL(SUM(CASE WHEN RevenueID = 'PY' THEN 0 ELSE Amount END), 0) AS HospitalBill,
    ISNULL(SUM(CASE WHEN RevenueID = 'PY' THEN -Amount ELSE 0 END), 0) AS TotalPayment
FROM BILLING..tbBillDailyBill
WHERE IDNum = @IDNum;
