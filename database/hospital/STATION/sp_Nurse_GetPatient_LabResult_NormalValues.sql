-- An admission's laboratory values; an examination that is described in words gives one row with its report
CREATE PROCEDURE sp_Nurse_GetPatient_LabResult_NormalValues
    @IDNum varchar(10)
AS
SELECT
    b.SectionName AS Section, COALESCE(v.Exam, b.LabExam) AS Exam, RTRIM(v.NormalValue + ' ' + ISNULL(v.Unit, '')) AS NormalValue,
    b.ResultDate AS Resultdate, COALESCE(v.Result, b.Report) AS Result, b.LabExamID
FROM LABORATORY..tbLabLogBook b
LEFT JOIN LABORATORY..tbLabResult v ON v.RequestNum = b.RequestNum
WHERE b.IDNum = @IDNum
ORDER BY b.SectionName, COALESCE(v.Exam, b.LabExam), b.ResultDate, b.RequestNum;
