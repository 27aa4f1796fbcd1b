-- An admission's results on one laboratory sheet, the oldest first, for LabChemistry, LabHematology, LabImmunoSerology,
-- LabMicrobiology and LabMicroscopic: a row for each measured value, one row for an examination that is described in words
-- Arguments: admission number; the sheet: CHEMISTRY, HEMATOLOGY, IMMUNOSEROLOGY, MICROBIOLOGY or MICROSCOPIC
-- Returns: RequestNum, Reference, LabExam, SectionName, ResultDate, Report, Exam, Result, Unit, NormalValue, isPanic
-- To be fitted: the names of the laboratory's sections below, for a section that is not named is on no sheet;
--   tbLabResult with all its columns, tbLabLogBook (IDNum, Reference, LabExam, SectionName, Report, ResultDate)
CREATE PROCEDURE Quorvin_GetLabSheet
    @IDNum varchar(10),
    @Sheet varchar(20)
AS
SELECT
    b.RequestNum, b.Reference, b.LabExam, b.SectionName, b.ResultDate, b.Report,
    v.Exam, v.Result, v.Unit, v.NormalValue, CASE WHEN v.isPanic = 1 THEN 1 END AS isPanic
FROM LABORATORY..tbLabLogBook b
LEFT JOIN LABORATORY..tbLabResult v ON v.RequestNum = b.RequestNum
WHERE
    b.IDNum = @IDNum
    AND @Sheet = CASE
        WHEN b.SectionName = 'CLINICAL CHEMISTRY' THEN 'CHEMISTRY'
        WHEN b.SectionName IN ('HEMATOLOGY', 'COAGULATION') THEN 'HEMATOLOGY'
        WHEN b.SectionName IN ('IMMUNOLOGY', 'SEROLOGY') THEN 'IMMUNOSEROLOGY'
        WHEN b.SectionName = 'BACTERIOLOGY' THEN 'MICROBIOLOGY'
        WHEN b.SectionName = 'CLINICAL MICROSCOPY' THEN 'MICROSCOPIC'
    END
ORDER BY b.ResultDate, b.RequestNum, v.LineNum;
