-- The station's laboratory results that wait to be printed. The columns are read by position.
CREATE PROCEDURE sp_Nurse_Get_LabAutoPrint
    @StationID varchar(6)
AS
SELECT
    w.PatientName AS Patient, w.Exam AS Examination, CONVERT(varchar(19), w.ResultDate, 120) + ' / VERIFIED' AS Verified,
    b.Reference AS [Charge Slip], w.RequestNum AS [Request No.], w.IDNum AS [Admission No.]
FROM STATION..WaitingResults w
LEFT JOIN LABORATORY..tbLabLogBook b ON b.RequestNum = w.RequestNum
WHERE w.StationID = @StationID AND w.RevenueID = 'LB'
ORDER BY w.ResultDate DESC, w.RequestNum DESC;
