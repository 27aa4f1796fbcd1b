-- Room, professional fee and deposit of the admitted patients. Their medicines are billed as they are issued, in 78.

INSERT INTO BUILD_FILE..tbCoRevenueCode (RevenueID, ItemName)
VALUES ('RM', 'Room and Board'), ('ER', 'Emergency Room'), ('MD', 'Professional Fees'), ('PY', 'Payments');

INSERT INTO BILLING..tbBillDailyBill (IDNum, HospNum, TransDate, RevenueID, ItemID, Description, Quantity, Amount, RefNum, UserID)
SELECT
    p.IDNum, p.HospNum, DATEADD(second, 611, p.AdmDate), 'RM', p.RoomID, 'ROOM ' + p.RoomID, t.Hours / 24 + 1, r.RoomRate * (t.Hours / 24 + 1),
    'R' + p.IDNum, 'DEPT'
FROM PATIENT_DATA..tbPatient p
INNER JOIN TRIAL..Patient t ON p.IDNum = CONVERT(varchar(10), 2600000 + t.No)
INNER JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
UNION ALL
SELECT p.IDNum, p.HospNum, DATEADD(second, 2903, p.AdmDate), 'MD', p.AttendingDr1, 'DR. ' + UPPER(d.LastName + ', ' + d.FirstName), 1, 2500, 'D' + p.IDNum, 'DEPT'
FROM PATIENT_DATA..tbPatient p
INNER JOIN BUILD_FILE..tbCoDoctor d ON d.DoctorID = p.AttendingDr1
UNION ALL
SELECT p.IDNum, p.HospNum, p.AdmDate, 'PY', 'DEPOSIT', 'DEPOSIT', 1, -2000, 'O' + p.IDNum, 'DEPT'
FROM PATIENT_DATA..tbPatient p;
