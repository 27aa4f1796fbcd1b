-- The results of one examination, or of a whole charge slip, as the viewer shows them: a row for each measured
-- value, one row for an examination that is described in words
-- Arguments: admission number, charge slip, request number; one of the last two may be empty
-- Returns: RequestNum, Reference, LabExam, SectionName, ResultDate, Report, Exam, Result, Unit, NormalValue, isPanic
-- To be fitted: tbLabResult with all its columns, tbLabLogBook (IDNum, Reference, LabExam, SectionName, Report, ResultDate)
CREATE PROCEDURE Quorvin_GetLabResults
    @IDNum varchar(10),
    @Reference varchar(20),
    @RequestNum varchar(12) = ''
AS
SELECT
    b.RequestNum, b.Reference, b.LabExam, b.SectionName, b.ResultDate, b.Report,
    v.Exam, v.Result, v.Unit, v.NormalValue, CASE WHEN v.isPanic = 1 THEN 1 END AS isPanic
FROM LABORATORY..tbLabLogBook b
LEFT JOIN LABORATORY..tbLabResult v ON v.RequestNum = b.RequestNum
WHERE
    b.IDNum = @IDNum
    AND (b.Reference = @Reference OR @Reference = '')
    AND (@Reference <> '' OR @RequestNum <> '')
    AND (@RequestNum = '' OR CONVERT(varchar(12), b.RequestNum) = @RequestNum)
ORDER BY b.RequestNum, v.LineNum;
