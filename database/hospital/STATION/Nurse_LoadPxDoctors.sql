-- The attending doctors of an admission from the third on
CREATE PROCEDURE Nurse_LoadPxDoctors
    @IDNum varchar(10)
AS
SELECT
    ISNULL(p.AttendingDr3, '') AS ADr3Code, d3.LastName + ', ' + d3.FirstName AS ADr3Name,
    ISNULL(p.AttendingDr4, '') AS ADr4Code, d4.LastName + ', ' + d4.FirstName AS ADr4Name,
    ISNULL(p.AttendingDr5, '') AS ADr5Code, d5.LastName + ', ' + d5.FirstName AS ADr5Name,
    ISNULL(p.AttendingDr6, '') AS ADr6Code, d6.LastName + ', ' + d6.FirstName AS ADr6Name,
    ISNULL(p.AttendingDr7, '') AS ADr7Code, d7.LastName + ', ' + d7.FirstName AS ADr7Name,
    ISNULL(p.AttendingDr8, '') AS ADr8Code, d8.LastName + ', ' + d8.FirstName AS ADr8Name,
    ISNULL(p.AttendingDr9, '') AS ADr9Code, d9.LastName + ', ' + d9.FirstName AS ADr9Name,
    ISNULL(p.AttendingDr10, '') AS ADr10Code, d10.LastName + ', ' + d10.FirstName AS ADr10Name,
    ISNULL(p.AttendingDr11, '') AS ADr11Code, d11.LastName + ', ' + d11.FirstName AS ADr11Name,
    ISNULL(p.AttendingDr12, '') AS ADr12Code, d12.LastName + ', ' + d12.FirstName AS ADr12Name,
    ISNULL(p.AttendingDr13, '') AS ADr13Code, d13.LastName + ', ' + d13.FirstName AS ADr13Name,
    ISNULL(p.AttendingDr14, '') AS ADr14Code, d14.LastName + ', ' + d14.FirstName AS ADr14Name,
    ISNULL(p.AttendingDr15, '') AS ADr15Code, d15.LastName + ', ' + d15.FirstName AS ADr15Name
FROM PATIENT_DATA..tbPatient p
LEFT JOIN BUILD_FILE..tbCoDoctor d3 ON d3.DoctorID = p.AttendingDr3
LEFT JOIN BUILD_FILE..tbCoDoctor d4 ON d4.DoctorID = p.AttendingDr4
LEFT JOIN BUILD_FILE..tbCoDoctor d5 ON d5.DoctorID = p.AttendingDr5
LEFT JOIN BUILD_FILE..tbCoDoctor d6 ON d6.DoctorID = p.AttendingDr6
LEFT JOIN BUILD_FILE..tbCoDoctor d7 ON d7.DoctorID = p.AttendingDr7
LEFT JOIN BUILD_FILE..tbCoDoctor d8 ON d8.DoctorID = p.AttendingDr8
LEFT JOIN BUILD_FILE..tbCoDoctor d9 ON d9.DoctorID = p.AttendingDr9
LEFT JOIN BUILD_FILE..tbCoDoctor d10 ON d10.DoctorID = p.AttendingDr10
LEFT JOIN BUILD_FILE..tbCoDoctor d11 ON d11.DoctorID = p.AttendingDr11
LEFT JOIN BUILD_FILE..tbCoDoctor d12 ON d12.DoctorID = p.AttendingDr12
LEFT JOIN BUILD_FILE..tbCoDoctor d13 ON d13.DoctorID = p.AttendingDr13
LEFT JOIN BUILD_FILE..tbCoDoctor d14 ON d14.DoctorID = p.AttendingDr14
LEFT JOIN BUILD_FILE..tbCoDoctor d15 ON d15.DoctorID = p.AttendingDr15
WHERE p.IDNum = @IDNum;
