-- One neurology result: a row for each finding, or one row without a Label
-- Arguments: file number; admission number, since two patients may have a file of the same number
-- Returns: IDNum, RequestNum, Exam, RequestDate, ResultDate, Reader, Conclusion, Label, Value, NormalValue
-- To be fitted: tbReading, tbReadingValue and their columns, the view Quorvin_AnsweredRequests
CREATE PROCEDURE Quorvin_GetNeurologyFindings
    @FileNum varchar(12),
    @IDNum varchar(10)
AS
SELECT a.IDNum, a.RequestNum, a.Exam, a.RequestDate, a.ResultDate, a.Reader, r.Interpretation AS Conclusion, v.Label, v.Value, v.NormalValue
FROM STATION..tbReading r
INNER JOIN STATION..Quorvin_AnsweredRequests a ON a.RevenueID = r.RevenueID AND a.RequestNum = r.RequestNum
LEFT JOIN STATION..tbReadingValue v ON v.RevenueID = r.RevenueID AND v.RequestNum = r.RequestNum AND ISNULL(v.Part, '') = ''
WHERE r.FileNum = @FileNum AND r.RevenueID = 'NE' AND a.IDNum IN (@IDNum, (SELECT OPDIDNum FROM PATIENT_DATA..tbPatient WHERE IDNum = @IDNum))
ORDER BY v.LineNum;
