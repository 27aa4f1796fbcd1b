-- The station's discharged or billed admissions and all ended visits, invoiced or not, the latest first
CREATE PROCEDURE NurseReceivablePatient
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
    AND (@LastName = '' OR LastName LIKE @LastName + '%')
    AND (@HospNum = '' OR HospNum = @HospNum)
    AND (@IDNum = '' OR IDNum = @IDNum)
ORDER BY AdmDate DESC, IDNum DESC;
