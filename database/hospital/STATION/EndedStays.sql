-- The admissions and out-patient visits that are discharged or billed. A visit belongs to no station.
CREATE VIEW EndedStays
AS
SELECT
    s.IDNum, s.HospNum, s.AdmDate, s.DcrDate, s.BillingDate, s.StationID, s.IsVisit, m.LastName,
    m.LastName + ', ' + m.FirstName + ' ' + ISNULL(m.MiddleName, '') AS PatientName
FROM (
    SELECT p.IDNum, p.HospNum, p.AdmDate, p.DcrDate, p.BillingDate, r.StationID, 0 AS IsVisit
    FROM PATIENT_DATA..tbPatient p
    INNER JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
    WHERE p.DcrDate IS NOT NULL OR p.BillingDate IS NOT NULL
    UNION ALL
    SELECT IDNum, HospNum, AdmDate, DcrDate, BillingDate, '' AS StationID, 1 AS IsVisit
    FROM PATIENT_DATA..tbOutPatient
    WHERE DcrDate IS NOT NULL
) s
INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = s.HospNum;
