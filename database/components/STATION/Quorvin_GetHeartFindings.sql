-- One result of the heart station: a row for each finding, or one row without a Label
-- Arguments: request number
-- Returns: IDNum, RequestNum, Exam, RequestDate, ResultDate, Reader, Conclusion, Label, Value
-- To be fitted: tbHrtFinding and its columns, tbHrtLogBook (IDNum, Exam, RequestDate, ResultDate, Cardiologist, Conclusion)
CREATE PROCEDURE Quorvin_GetHeartFindings
    @RequestNum varchar(12)
AS
SELECT b.IDNum, b.RequestNum, b.Exam, b.RequestDate, b.ResultDate, b.Cardiologist AS Reader, b.Conclusion, f.Label, f.Value
FROM CARDIO..tbHrtLogBook b
LEFT JOIN CARDIO..tbHrtFinding f ON f.RequestNum = b.RequestNum
WHERE b.RequestNum = @RequestNum
ORDER BY f.LineNum;
