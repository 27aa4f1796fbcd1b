-- The station's patients as the census shows them, by one search word at the most
CREATE PROCEDURE sp_Nurse_PatientList_New
    @StationID varchar(6),
    @LastName varchar(40) = '',
    @HospNum varchar(10) = '',
    @IDNum varchar(10) = '',
    @Reserved varchar(10) = ''
AS
SET NOCOUNT ON;
DECLARE @acknowledge varchar(1) = '0';
SELECT @acknowledge = value FROM STATION..tbNurseSetup WHERE Field = 'NurseAcknowledgeNewPx' AND status = '1';

SELECT
    p.IDNum,
    m.LastName,
    m.FirstName,
    m.MiddleName,
    p.AdmDate,
    p.DcrDate,
    p.BillingDate,
    p.RoomID,
    m.BirthDate,
    m.Sex,
    p.HospNum,
    d.LastName + ', ' + d.FirstName AS Doctor,
    CASE WHEN p.OkeyLab = 0 OR p.OkeyXray = 0 OR p.OkeyPH = 0 THEN '1' ELSE '0' END AS CashBasis,
    CASE WHEN p.OkeyLab = 0 THEN 'Laboratory/' ELSE '' END
    + CASE WHEN p.OkeyXray = 0 THEN 'X-ray/' ELSE '' END
    + CASE WHEN p.OkeyPH = 0 THEN 'Pharmacy/' ELSE '' END AS CashBasisDetail,
    CASE WHEN q.isForDischarge = 1 THEN 'Y' ELSE '' END AS ForDischarge,
    CASE WHEN q.isExpired = 1 THEN 'Y' ELSE '' END AS Expired,
    '' AS Free1,
    '' AS Free2,
    CASE
        WHEN
            EXISTS (
                SELECT 1 FROM STATION..tbNurseCommunicationFile c
                WHERE c.IDNum = p.IDNum AND ISNULL(c.RecordStatus, '') = ''
            )
            THEN 'Y'
        ELSE ''
    END AS Pending
FROM PATIENT_DATA..tbPatient p
INNER JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = p.HospNum
INNER JOIN PATIENT_DATA..tbPatient2 q ON q.IDNum = p.IDNum
LEFT JOIN BUILD_FILE..tbCoDoctor d ON d.DoctorID = p.AttendingDr1
WHERE
    r.StationID = @StationID
    AND p.DcrDate IS NULL
    AND (@acknowledge <> '1' OR q.NurseAcknowledged IS NOT NULL)
    AND (@LastName = '' OR m.LastName LIKE @LastName + '%')
    AND (@HospNum = '' OR p.HospNum = @HospNum)
    AND (@IDNum = '' OR p.IDNum = @IDNum)
ORDER BY m.LastName, m.FirstName;
