-- A year of finished admissions of 3W, numbers 300 to 423: one or two a day in the last six weeks, one a week before. They lay in
-- rooms that are empty now. What happens today is spread over the part of the day that has passed, so it is there at any hour.

DECLARE @now datetime = GETDATE();
DECLARE @today datetime = CONVERT(datetime, CONVERT(varchar(10), @now, 101));
DECLARE @tenth int = DATEDIFF(second, @today, @now) / 10;

INSERT INTO TRIAL..PastAdmission (No, Model, Admitted, Discharged)
SELECT
    300 + n, 22 + n * 11 % 35, DATEADD(minute, 420 + n * 173 % 840, DATEADD(day, -DaysAgo, @today)),
    DATEADD(minute, 570 + n * 59 % 390, DATEADD(day, 2 + n * n % 7 % 3 - DaysAgo, @today))
FROM (
    SELECT n, CASE WHEN n < 72 THEN 5 + n * 3 / 5 - n % 2 * (1 - n * n % 7 % 3 / 2) ELSE 52 + (n - 72) * 7 - n % 4 END AS DaysAgo
    FROM (SELECT (a.No - 17) * 12 + b.No - 17 AS n FROM TRIAL..Patient a CROSS JOIN TRIAL..Patient b WHERE a.No <= 26 AND b.No <= 28) numbers
) days;

UPDATE TRIAL..PastAdmission
SET LastRoomID = CASE WHEN Model IN (SELECT No FROM TRIAL..Patient WHERE Sex = 'F') THEN '315' WHEN No % 3 = 0 THEN '316' ELSE '319' END;
UPDATE TRIAL..PastAdmission SET FirstRoomID = 'U07' WHERE No % 5 = 1;
UPDATE TRIAL..PastAdmission SET FirstRoomID = '320' WHERE No % 10 = 3;
UPDATE TRIAL..PastAdmission SET FirstRoomID = LastRoomID, LastRoomID = '409' WHERE No % 10 IN (4, 7);
UPDATE TRIAL..PastAdmission SET Moved = DATEADD(hour, 19, Admitted) WHERE FirstRoomID IS NOT NULL;

-- Today 420 came from 4E and died, 421 came and left against advice, 422 went to 4E, and 423 changed her room
INSERT INTO TRIAL..PastAdmission (No, Model, Admitted, Discharged, FirstRoomID, LastRoomID, Moved)
VALUES
(420, 42, DATEADD(minute, -5230, @today), DATEADD(second, 8 * @tenth, @today), '409', '319', DATEADD(second, 2 * @tenth, @today)),
(421, 36, DATEADD(second, @tenth, @today), DATEADD(second, 9 * @tenth, @today), NULL, '316', NULL),
(422, 34, DATEADD(minute, -3410, @today), DATEADD(second, 9 * @tenth, @today), '315', '409', DATEADD(second, 3 * @tenth, @today)),
(423, 45, DATEADD(minute, -2050, @today), DATEADD(second, 7 * @tenth, @today), '320', '315', DATEADD(second, @tenth, @today));

INSERT INTO PATIENT_DATA..tbMaster (HospNum, LastName, FirstName, MiddleName, Sex, BirthDate, CivilStatus, Nationality, AccountNum)
SELECT
    CONVERT(varchar(10), 410000 + a.No),
    CASE a.No % 17
        WHEN 0 THEN 'ADRIANO' WHEN 1 THEN 'BELMONTE' WHEN 2 THEN 'CUNANAN' WHEN 3 THEN 'DIZON' WHEN 4 THEN 'ELIZALDE' WHEN 5 THEN 'FUENTES'
        WHEN 6 THEN 'GOZUM' WHEN 7 THEN 'ISIP' WHEN 8 THEN 'LUMBAO' WHEN 9 THEN 'MERCADO' WHEN 10 THEN 'NUQUI' WHEN 11 THEN 'PUNZALAN'
        WHEN 12 THEN 'RUSTIA' WHEN 13 THEN 'SUNGA' WHEN 14 THEN 'TIONGSON' WHEN 15 THEN 'YUMUL' ELSE 'ZABALA'
    END,
    UPPER(m.FirstName), UPPER(m.MiddleName), m.Sex, DATEADD(day, -a.No, DATEADD(year, -m.Age, @today)), 'Married', 'Filipino',
    CONVERT(varchar(10), 410000 + a.No)
FROM TRIAL..PastAdmission a
INNER JOIN TRIAL..Patient m ON m.No = a.Model;

INSERT INTO PATIENT_DATA..tbPatient (IDNum, HospNum, AdmDate, DcrDate, BillingDate, RoomID, AccountNum, PrecautionID, AdmittingDr, AttendingDr1)
SELECT
    CONVERT(varchar(10), 2600000 + a.No), CONVERT(varchar(10), 410000 + a.No), a.Admitted, a.Discharged, a.Discharged, a.LastRoomID,
    CONVERT(varchar(10), 410000 + a.No), CASE a.No % 16 WHEN 2 THEN '2' WHEN 9 THEN '4' WHEN 12 THEN '1' END, m.DoctorID, m.DoctorID
FROM TRIAL..PastAdmission a
INNER JOIN TRIAL..Patient m ON m.No = a.Model;

INSERT INTO PATIENT_DATA..tbPatient2 (IDNum, PatientClass, DietID, isExpired, NurseAcknowledged, NurseAcknowledgedBy)
SELECT CONVERT(varchar(10), 2600000 + No), 'P', 'FULL', CASE WHEN No IN (319, 352, 380, 401, 420) THEN 1 ELSE 0 END, Admitted, 'NURSE1'
FROM TRIAL..PastAdmission;

INSERT INTO PATIENT_DATA..tbPatientHistory (IDNum, ADMDiagnosis, ChiefComplaint, FinalDiagnosis)
SELECT CONVERT(varchar(10), 2600000 + a.No), UPPER(m.Diagnosis), UPPER(m.Complaint), UPPER(m.Diagnosis)
FROM TRIAL..PastAdmission a
INNER JOIN TRIAL..Patient m ON m.No = a.Model;

-- Two present patients have come from intensive care, one of them by way of another room
INSERT INTO PATIENT_DATA..tbAdmRoomTransfer (IDNum, OldRoomID, OldRoomRate, RoomID, RoomRate, TransferDate, UserID)
SELECT CONVERT(varchar(10), 2600000 + t.No), o.RoomID, o.RoomRate, r.RoomID, r.RoomRate, t.Moved, 'NURSE2'
FROM (
    SELECT No, FirstRoomID, LastRoomID, Moved FROM TRIAL..PastAdmission
    UNION ALL SELECT 17, 'U08', '301', DATEADD(minute, -10130, @now)
    UNION ALL SELECT 30, 'U07', '320', DATEADD(minute, -8315, @now)
    UNION ALL SELECT 30, '320', '317', DATEADD(minute, -5540, @now)
) t
INNER JOIN BUILD_FILE..tbCoRoom o ON o.RoomID = t.FirstRoomID
INNER JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = t.LastRoomID
ORDER BY t.Moved;

INSERT INTO STATION..tbNurseCodeBlue (IDNum, StationID, RoomID, EventDate, Remarks, UserID, DateLogged)
SELECT
    CONVERT(varchar(10), 2600000 + No), '3W', LastRoomID, CASE No WHEN 420 THEN DATEADD(second, 6 * @tenth, @today) ELSE DATEADD(hour, -3, Discharged) END,
    'Unresponsive, no pulse. CPR for twenty-five minutes without response.', 'NURSE1', Discharged
FROM TRIAL..PastAdmission
WHERE No IN (319, 380, 420)
UNION ALL
SELECT
    '2600420', '4E', '409', DATEADD(second, @tenth, @today), 'Stopped breathing. Ventilated by bag; breathing returned after four minutes.',
    'HEAD1', DATEADD(second, 2 * @tenth, @today);

INSERT INTO STATION..tbNurseHAMA (IDNum, Reason, Relative, Relation, Witness, [Date], [Time], Transdate, UserID, Hostname, ReasonHAMA)
SELECT
    CONVERT(varchar(10), 2600000 + No), '', '', '', 'LORNA DE VERA', CONVERT(varchar(10), Discharged, 101),
    RIGHT('0' + CONVERT(varchar(2), (DATEPART(hour, Discharged) + 11) % 12 + 1), 2) + RIGHT(CONVERT(varchar(8), Discharged, 108), 6)
    + CASE WHEN DATEPART(hour, Discharged) < 12 THEN ' AM' ELSE ' PM' END,
    Discharged, 'NURSE1', 'WARD-3W', CASE No WHEN 421 THEN 'NOBODY AT HOME TO LOOK AFTER THE CHILDREN' ELSE 'WANTS A HOSPITAL NEARER HOME' END
FROM TRIAL..PastAdmission
WHERE No IN (312, 345, 390, 421);
