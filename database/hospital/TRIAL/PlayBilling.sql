-- Plays billing, a step every two minutes: it prints a discharge order and the departments clear the patient;
-- it closes the account; the cashier takes the balance.
CREATE PROCEDURE PlayBilling
AS
SET NOCOUNT ON;
DECLARE @now datetime = GETDATE();
DECLARE @due datetime = DATEADD(minute, -2, @now);

INSERT INTO BILLING..tbBillDailyBill (IDNum, HospNum, TransDate, RevenueID, Description, Quantity, Amount, RefNum, StationID, UserID)
SELECT p.IDNum, p.HospNum, @now, 'PY', 'PAYMENT', 1, -SUM(b.Amount), 'OR' + p.IDNum, MAX(r.StationID), 'CASHIER'
FROM PATIENT_DATA..tbPatient p
INNER JOIN BILLING..tbBillDailyBill b ON b.IDNum = p.IDNum
LEFT JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
WHERE p.DcrDate IS NULL AND p.BillingDate <= @due AND p.IDNum IN (SELECT IDNum FROM STATION..tbNurseDischargeNotice WHERE RecordStatus = 'P')
GROUP BY p.IDNum, p.HospNum
HAVING SUM(b.Amount) > 0;

UPDATE PATIENT_DATA..tbPatient
SET BillingDate = @now
WHERE BillingDate IS NULL AND IDNum IN (SELECT IDNum FROM STATION..tbNurseDischargeNotice WHERE RecordStatus = 'P' AND PrintDate <= @due);

INSERT INTO STATION..tbClearedDepartments (IDNum, RevenueID, ClearDate)
SELECT DISTINCT n.IDNum, b.RevenueID, @now
FROM STATION..tbNurseDischargeNotice n
INNER JOIN BILLING..tbBillDailyBill b ON b.IDNum = n.IDNum
WHERE
    n.RecordStatus = 'F' AND n.TransDate <= @due AND b.RevenueID <> 'PY'
    AND NOT EXISTS (SELECT 1 FROM STATION..tbClearedDepartments c WHERE c.IDNum = n.IDNum AND c.RevenueID = b.RevenueID);
UPDATE STATION..tbNurseDischargeNotice SET RecordStatus = 'P', PrintDate = @now WHERE RecordStatus = 'F' AND TransDate <= @due;
