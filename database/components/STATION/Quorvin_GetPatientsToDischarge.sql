-- A station's patients whose account is closed and who are still in their room
-- Arguments: station ID; whether only those are wanted who owe nothing
-- Returns: IDNum, Patient, RoomID, BillingDate
-- To be fitted: tbPatient (DcrDate, RoomID, BillingDate), the name columns of tbMaster; that tbBillDailyBill
--   holds payments as negative lines
CREATE PROCEDURE Quorvin_GetPatientsToDischarge
    @StationID varchar(6),
    @PaidOnly bit
AS
SELECT p.IDNum, RTRIM(m.LastName + ', ' + ISNULL(m.FirstName, '') + ' ' + ISNULL(m.MiddleName, '')) AS Patient, p.RoomID, p.BillingDate
FROM BUILD_FILE..tbCoRoom r
INNER JOIN PATIENT_DATA..tbPatient p ON p.RoomID = r.RoomID
INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = p.HospNum
WHERE
    r.StationID = @StationID AND p.DcrDate IS NULL AND p.BillingDate IS NOT NULL
    AND (@PaidOnly = 0 OR (SELECT ISNULL(SUM(b.Amount), 0) FROM BILLING..tbBillDailyBill b WHERE b.IDNum = p.IDNum) < 0.01)
ORDER BY m.LastName, m.FirstName;
