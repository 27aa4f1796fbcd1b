-- A person's laboratory results of some days, over all admissions: a row for each measured value, or one row
-- without Exam for an examination that is described in words. One value of a larger examination, such as the platelets
-- of a blood count, is found by the code of its own examination.
-- Arguments: hospital number, first day, last day, examination code (empty for all)
-- Returns: RequestNum, IDNum, LabExam, SectionName, ResultDate, Report, Exam, Result, Unit, NormalValue, isPanic
-- To be fitted: tbLabResult with all its columns, tbLabLogBook (HospNum, IDNum, LabExamID, LabExam, SectionName, Report, ResultDate),
--   tbCoLabExam (LabExam)
CREATE PROCEDURE Quorvin_GetLabHistory
    @HospNum varchar(10),
    @FirstDay datetime,
    @LastDay datetime,
    @LabExamID varchar(10)
AS
SELECT
    b.RequestNum, b.IDNum, b.LabExam, b.SectionName, b.ResultDate, b.Report, v.Exam, v.Result, v.Unit, v.NormalValue,
    CASE WHEN v.isPanic = 1 THEN 1 END AS isPanic
FROM LABORATORY..tbLabLogBook b
LEFT JOIN LABORATORY..tbLabResult v ON v.RequestNum = b.RequestNum
WHERE
    -- The laboratory keeps the number under which it was asked, also when two numbers of a person are merged
    (
        b.HospNum = @HospNum
        OR b.IDNum IN (SELECT p.IDNum FROM PATIENT_DATA..tbPatient p WHERE p.HospNum = @HospNum)
        OR b.IDNum IN (SELECT o.IDNum FROM PATIENT_DATA..tbOutPatient o WHERE o.HospNum = @HospNum)
    )
    AND b.ResultDate >= @FirstDay
    AND b.ResultDate < DATEADD(day, 1, @LastDay)
    AND (
        @LabExamID = ''
        OR b.LabExamID = @LabExamID
        OR v.Exam IN (SELECT e.LabExam FROM BUILD_FILE..tbCoLabExam e WHERE e.LabExamID = @LabExamID)
    )
ORDER BY b.ResultDate, b.RequestNum, v.LineNum;
