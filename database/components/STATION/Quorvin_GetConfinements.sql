-- A person's admissions and out-patient visits up to the one that began at the given time, the latest first
-- Arguments: hospital number, the time of the admission or NULL for all
-- Returns: IDNum, AdmDate, DcrDate, RoomID
-- To be fitted: tbPatient (DcrDate, RoomID), tbOutPatient (DcrDate)
CREATE PROCEDURE Quorvin_GetConfinements
    @HospNum varchar(10),
    @AdmDate datetime
AS
SELECT IDNum, AdmDate, DcrDate, RoomID
FROM PATIENT_DATA..tbPatient
WHERE HospNum = @HospNum AND (@AdmDate IS NULL OR AdmDate <= @AdmDate)
UNION ALL
SELECT IDNum, AdmDate, DcrDate, 'ER/OPD' AS RoomID
FROM PATIENT_DATA..tbOutPatient
WHERE HospNum = @HospNum AND (@AdmDate IS NULL OR AdmDate <= @AdmDate)
ORDER BY AdmDate DESC;
