-- The station's X-ray (1), CT (2) or ultrasound (3) results that wait to be printed. The columns are read by position.
CREATE PROCEDURE sp_Nurse_Get_RadiologyAutoPrint
    @StationID varchar(6),
    @Kind int
AS
SELECT
    w.PatientName AS Patient, w.Exam AS Examination, CONVERT(varchar(19), w.ResultDate, 120) + ' / VERIFIED' AS Verified,
    w.ReferenceNum AS [Charge Slip], w.RequestNum AS [Request No.], w.IDNum AS [Admission No.], w.HospNum AS [Hospital No.],
    p.RoomID AS Room, w.Sex,
    DATEDIFF(year, w.BirthDate, GETDATE())
        - CASE WHEN DATEADD(year, DATEDIFF(year, w.BirthDate, GETDATE()), w.BirthDate) > GETDATE() THEN 1 ELSE 0 END AS Age,
    w.Address, w.CivilStatus AS [Civil Status], d.LastName + ', ' + d.FirstName AS [Attending Doctor], w.Reader AS Radiologist
FROM STATION..WaitingResults w
LEFT JOIN PATIENT_DATA..tbPatient p ON p.IDNum = w.IDNum
LEFT JOIN BUILD_FILE..tbCoDoctor d ON d.DoctorID = p.AttendingDr1
WHERE w.StationID = @StationID AND w.RevenueID = CASE @Kind WHEN 1 THEN 'XR' WHEN 2 THEN 'CT' WHEN 3 THEN 'US' END
ORDER BY w.ResultDate DESC, w.RequestNum DESC;
