-- One pulmonary result: a row for each measured value, or one row without a Label
-- Arguments: request number
-- Returns: IDNum, RequestNum, Exam, RequestDate, ResultDate, Reader, Conclusion, Label, Value, NormalValue
-- To be fitted: tbReading, tbReadingValue and their columns, the view Quorvin_AnsweredRequests
CREATE PROCEDURE Quorvin_GetPulmonaryFindings
    @RequestNum varchar(12)
AS
SELECT a.IDNum, a.RequestNum, a.Exam, a.RequestDate, a.ResultDate, a.Reader, r.Interpretation AS Conclusion, v.Label, v.Value, v.NormalValue
FROM STATION..tbReading r
INNER JOIN STATION..Quorvin_AnsweredRequests a ON a.RevenueID = r.RevenueID AND a.RequestNum = r.RequestNum
LEFT JOIN STATION..tbReadingValue v ON v.RevenueID = r.RevenueID AND v.RequestNum = r.RequestNum AND ISNULL(v.Part, '') = ''
WHERE r.RequestNum = @RequestNum AND r.RevenueID = 'PA'
ORDER BY v.LineNum;
