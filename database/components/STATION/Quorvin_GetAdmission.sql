-- One admission with its person, room, doctors and account; out-patients, whose number ends in "B", in the same columns
-- Arguments: admission number
-- Returns: at most one row, with
--   the person: IDNum, HospNum, LastName, FirstName, MiddleName, Sex ("M" or "F"), CivilStatus, BirthDate, Address, BirthPlace,
--     Nationality, Religion, SpouseName, FatherName, MotherName, BloodType, PersonAccountNum
--   the stay: AdmDate, DcrDate, BillingDate, HowAdmitted, RoomID, StationID, Accomodation, RoomRate, RoomClassID, Package,
--     AdmissionType, isVIP
--   the doctors: Attending1Code, Attending1Name, and the same two for Attending2, Admitting and Referring
--   the history: ADMDiagnosis, ChiefComplaint, AdmittingImpression, FinalDiagnosis, Height, Weight, Diet, DietID, TransplantID,
--     DialysisID
--   the account: AccountNum, Company, AccountNumII, CompanyII, Philhealth, isNBB ("Y"), and 1 where it covers a department in
--     OkeyLab, OkeyXray, OkeyUltra, OkeyCT, OkeyMRI, OkeyPT, OkeyHS, OkeyRTS, OkeyNU, OkeyAU, OkeyPH, OkeyCS, OkeyNS
-- To be fitted:
--   tbMaster (names, Sex, CivilStatus, Address, BirthPlace, Nationality, Religion, SpouseName, FatherName, MotherName, BloodType,
--     AccountNum)
--   tbPatient (DcrDate, BillingDate, RoomID, HowAdmitted, AdmittingDr, AttendingDr1, AttendingDr2, ReferringDr, the Okey columns)
--   tbPatient2 (isVIP, TransplantID, DialysisID), tbPatientHistory (AdmittingImpression, Height, Weight)
--   tbOutPatient (DcrDate, BillingDate, AccountNum, DoctorID1), tbOutpatientHistory (ChiefComplaint, Diagnosis1, Height, Weight)
--   tbCoRoom (RoomClassID, Accomodation, RoomRate), tbCoAdmissionType (AdmissionTypeID, AdmissionType)
--   tbCoAdmPackage (PackageID, Package)
--   that CivilStatus, Nationality, Religion, HowAdmitted and Accomodation hold words: codes would be shown as they are
--   that DcrDate and BillingDate are null until the patient has left and the account is closed
--   that an out-patient's account covers every department
CREATE PROCEDURE Quorvin_GetAdmission
    @IDNum varchar(10)
AS
SET NOCOUNT ON;
IF @IDNum LIKE '%B'
BEGIN
    SELECT
        p.IDNum, p.HospNum, m.LastName, m.FirstName, m.MiddleName, m.Sex, m.CivilStatus, m.BirthDate, m.Address, m.BirthPlace,
        m.Nationality, m.Religion, m.SpouseName, m.FatherName, m.MotherName, m.BloodType, m.AccountNum AS PersonAccountNum,
        p.AdmDate, p.DcrDate, p.BillingDate, 'Outpatient' AS HowAdmitted,
        '' AS RoomID, '' AS StationID, '' AS Accomodation, 0 AS RoomRate, 'A' AS RoomClassID,
        p.AccountNum, c.Company, '' AS AccountNumII, '' AS CompanyII,
        p.DoctorID1 AS Attending1Code, RTRIM(d.LastName) + ', ' + ISNULL(d.FirstName, '') AS Attending1Name,
        '' AS Attending2Code, '' AS Attending2Name, '' AS AdmittingCode, '' AS AdmittingName, '' AS ReferringCode, '' AS ReferringName,
        h.Diagnosis1 AS ADMDiagnosis, h.ChiefComplaint, '' AS AdmittingImpression, h.Diagnosis1 AS FinalDiagnosis, h.Height, h.Weight,
        '' AS Diet, '' AS DietID, '' AS Package, '' AS AdmissionType, 0 AS isVIP, '0' AS TransplantID, '0' AS DialysisID,
        1 AS OkeyLab, 1 AS OkeyXray, 1 AS OkeyUltra, 1 AS OkeyCT, 1 AS OkeyMRI, 1 AS OkeyPT, 1 AS OkeyHS, 1 AS OkeyRTS, 1 AS OkeyNU,
        1 AS OkeyAU, 1 AS OkeyPH, 1 AS OkeyCS, 1 AS OkeyNS,
        CASE WHEN n.Hospnum IS NOT NULL THEN ISNULL(n.Philhealth, '0') END AS Philhealth,
        STATION.dbo.fn_NBBPatientFilter(p.IDNum) AS isNBB
    FROM PATIENT_DATA..tbOutPatient p
    INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = p.HospNum
    LEFT JOIN PATIENT_DATA..tbMaster2 n ON n.Hospnum = p.HospNum
    LEFT JOIN PATIENT_DATA..tbOutpatientHistory h ON h.IDNum = p.IDNum
    LEFT JOIN BUILD_FILE..tbCoCompany c ON c.AccountNum = p.AccountNum
    LEFT JOIN BUILD_FILE..tbCoDoctor d ON d.DoctorID = p.DoctorID1
    WHERE p.IDNum = @IDNum;
    RETURN;
END;

SELECT
    p.IDNum, p.HospNum, m.LastName, m.FirstName, m.MiddleName, m.Sex, m.CivilStatus, m.BirthDate, m.Address, m.BirthPlace,
    m.Nationality, m.Religion, m.SpouseName, m.FatherName, m.MotherName, m.BloodType, m.AccountNum AS PersonAccountNum,
    p.AdmDate, p.DcrDate, p.BillingDate, p.HowAdmitted,
    p.RoomID, r.StationID, r.Accomodation, r.RoomRate, r.RoomClassID,
    p.AccountNum, c.Company, p.AccountNumII, c2.Company AS CompanyII,
    p.AttendingDr1 AS Attending1Code, RTRIM(d1.LastName) + ', ' + ISNULL(d1.FirstName, '') AS Attending1Name,
    p.AttendingDr2 AS Attending2Code, RTRIM(d2.LastName) + ', ' + ISNULL(d2.FirstName, '') AS Attending2Name,
    p.AdmittingDr AS AdmittingCode, RTRIM(d3.LastName) + ', ' + ISNULL(d3.FirstName, '') AS AdmittingName,
    p.ReferringDr AS ReferringCode, RTRIM(d4.LastName) + ', ' + ISNULL(d4.FirstName, '') AS ReferringName,
    h.ADMDiagnosis, h.ChiefComplaint, h.AdmittingImpression, h.FinalDiagnosis, h.Height, h.Weight,
    t.Diet, q.DietID, k.Package, a.AdmissionType, q.isVIP, ISNULL(q.TransplantID, '0') AS TransplantID,
    ISNULL(q.DialysisID, '0') AS DialysisID,
    p.OkeyLab, p.OkeyXray, p.OkeyUltra, p.OkeyCT, q.OkeyMRI, p.OkeyPT, p.OkeyHS, p.OkeyRTS, p.OkeyNU, p.OkeyAU, p.OkeyPH, p.OkeyCS, q.OkeyNS,
    n.Philhealth, STATION.dbo.fn_NBBPatientFilter(p.IDNum) AS isNBB
FROM PATIENT_DATA..tbPatient p
INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = p.HospNum
LEFT JOIN PATIENT_DATA..tbMaster2 n ON n.Hospnum = p.HospNum
LEFT JOIN PATIENT_DATA..tbPatient2 q ON q.IDNum = p.IDNum
LEFT JOIN PATIENT_DATA..tbPatientHistory h ON h.IDNum = p.IDNum
LEFT JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
LEFT JOIN BUILD_FILE..tbCoDiet t ON t.DietID = q.DietID
LEFT JOIN BUILD_FILE..tbCoAdmPackage k ON k.PackageID = q.PackageID
LEFT JOIN BUILD_FILE..tbCoAdmissionType a ON a.AdmissionTypeID = q.AdmissionTypeID
LEFT JOIN BUILD_FILE..tbCoCompany c ON c.AccountNum = p.AccountNum
LEFT JOIN BUILD_FILE..tbCoCompany c2 ON c2.AccountNum = p.AccountNumII
LEFT JOIN BUILD_FILE..tbCoDoctor d1 ON d1.DoctorID = p.AttendingDr1
LEFT JOIN BUILD_FILE..tbCoDoctor d2 ON d2.DoctorID = p.AttendingDr2
LEFT JOIN BUILD_FILE..tbCoDoctor d3 ON d3.DoctorID = p.AdmittingDr
LEFT JOIN BUILD_FILE..tbCoDoctor d4 ON d4.DoctorID = p.ReferringDr
WHERE p.IDNum = @IDNum;
