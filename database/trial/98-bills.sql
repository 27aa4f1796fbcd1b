-- The examinations of the patients in the house, from all earlier files, go on their bills at the rate of the room.
-- One that is in no price list costs what the departments ask for it in PlayDepartments.

INSERT INTO BILLING..tbBillDailyBill (
    HospNum, IDNum, TransDate, RevenueID, ItemID, Description, Quantity, Amount, RefNum, RequestNum, StationID, UserID
)
SELECT
    p.HospNum, c.IDNum, c.ProcessDate, c.RevenueID, c.ItemID, c.Description, c.Quantity,
    COALESCE(
        c.Amount,
        c.Quantity * CASE b.RoomClassID WHEN 'B' THEN e.RateB WHEN 'C' THEN e.RateC WHEN 'D' THEN e.RateD WHEN 'E' THEN e.RateE ELSE e.RateA END,
        950
    ),
    ISNULL(c.ReferenceNum, c.RevenueID + CONVERT(varchar(10), c.RequestNum)), c.RequestNum, c.StationID, 'DEPT'
FROM STATION..tbNurseCommunicationFile c
INNER JOIN PATIENT_DATA..tbPatient p ON p.IDNum = c.IDNum
LEFT JOIN BUILD_FILE..tbCoRoom b ON b.RoomID = p.RoomID
LEFT JOIN BUILD_FILE..ExamRates e ON e.RevenueID = c.RevenueID AND e.ExamID = c.ItemID
WHERE
    p.DcrDate IS NULL
    AND c.RecordStatus = 'X'
    AND c.RevenueID NOT IN ('PH', 'CS')
    AND NOT EXISTS (SELECT 1 FROM BILLING..tbBillDailyBill d WHERE d.RequestNum = c.RequestNum);
