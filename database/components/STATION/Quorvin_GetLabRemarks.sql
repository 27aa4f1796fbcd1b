-- What the laboratory wrote beside the measured values of an admission's examinations, such as "hemolysed; repeat"
-- Arguments: admission number
-- Returns: Exam, Resultdate, Result, LabExamID
-- To be fitted: tbLabResult, tbLabLogBook (IDNum, LabExamID, LabExam, Report, ResultDate)
CREATE PROCEDURE Quorvin_GetLabRemarks
    @IDNum varchar(10)
AS
SELECT b.LabExam AS Exam, b.ResultDate AS Resultdate, b.Report AS Result, b.LabExamID
FROM LABORATORY..tbLabLogBook b
WHERE b.IDNum = @IDNum AND b.Report <> '' AND EXISTS (SELECT 1 FROM LABORATORY..tbLabResult v WHERE v.RequestNum = b.RequestNum)
ORDER BY b.LabExam, b.ResultDate, b.RequestNum;
