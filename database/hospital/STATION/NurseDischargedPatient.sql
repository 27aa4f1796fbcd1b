-- The station's discharged admissions and all ended visits, the latest first
CREATE PROCEDURE NurseDischargedPatient
    @LastName varchar(40),
    @HospNum varchar(10),
    @IDNum varchar(10),
    @StationID varchar(6)
AS
SELECT
    HospNum AS [Hospital #], IDNum AS [Admission #], PatientName AS [Patient Name], AdmDate AS [Admission Date],
    DcrDate AS [Date Discharged], BillingDate AS [Billing Date]
FROM STATION..EndedStays
WHERE
    (StationID = @StationID OR IsVisit = 1)
    AND DcrDate IS NOT NULL
    AND (@LastName = '' OR LastName LIKE @LastName + '%')
    AND (@HospNum = '' OR HospNum = @HospNum)
    AND (@IDNum = '' OR IDNum = @IDNum)
ORDER BY AdmDate DESC, IDNum DESC;
