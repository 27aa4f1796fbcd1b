-- The examinations of the patients in the house, from all earlier files, go on their bills

INSERT INTO BILLING..tbBillDailyBill (
    HospNum, IDNum, TransDate, RevenueID, ItemID, Description, Quantity, Amount, RefNum, RequestNum, StationID, UserID
)
SELECT
    p.HospNum, c.IDNum, c.ProcessDate, c.RevenueID, c.ItemID, c.Description, c.Quantity, r.Price,
    ISNULL(c.ReferenceNum, c.RevenueID + CONVERT(varchar(10), c.RequestNum)), c.RequestNum, c.StationID, 'DEPT'
FROM STATION..tbNurseCommunicationFile c
INNER JOIN PATIENT_DATA..tbPatient p ON p.IDNum = c.IDNum
INNER JOIN TRIAL..RequestPrices r ON r.RequestNum = c.RequestNum
WHERE
    p.DcrDate IS NULL
    AND c.RecordStatus = 'X'
    AND c.RevenueID NOT IN ('PH', 'CS')
    AND NOT EXISTS (SELECT 1 FROM BILLING..tbBillDailyBill d WHERE d.RequestNum = c.RequestNum);
