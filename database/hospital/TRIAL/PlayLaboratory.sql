-- Writes the laboratory's results. Urgent examinations come back with a panic value, so that the alert can be tried.
CREATE PROCEDURE PlayLaboratory
AS
SET NOCOUNT ON;
INSERT INTO LABORATORY..tbLabLogBook (
    RequestNum, HospNum, IDNum, Reference, LabExamID, LabExam, SectionName, Report, ResultDate, VerifiedBy
)
SELECT
    c.RequestNum, c.HospNum, c.IDNum, ISNULL(c.ReferenceNum, 'L' + CONVERT(varchar(10), 700000 + c.RequestNum)), c.ItemID,
    ISNULL(c.Description, c.ItemID),
    ISNULL(v.SectionName, CASE e.Section
        WHEN 'HEM' THEN 'HEMATOLOGY' WHEN 'COA' THEN 'COAGULATION' WHEN 'IMM' THEN 'IMMUNOLOGY' WHEN 'SER' THEN 'SEROLOGY'
        WHEN 'BAC' THEN 'BACTERIOLOGY' WHEN 'MIC' THEN 'CLINICAL MICROSCOPY' WHEN 'HIS' THEN 'HISTOPATHOLOGY'
        ELSE 'CLINICAL CHEMISTRY'
    END),
    CASE WHEN v.ItemID IS NULL THEN 'Within normal limits.' END,
    c.ResultDate, c.ResultBy
FROM STATION..tbNurseCommunicationFile c
LEFT JOIN TRIAL..LabValue v ON v.ItemID = c.ItemID AND v.LineNum = 1
LEFT JOIN TRIAL..Exam e ON e.Department = 'LB' AND e.Code = c.ItemID
WHERE
    c.RevenueID = 'LB'
    AND c.ResultDate IS NOT NULL
    AND NOT EXISTS (SELECT 1 FROM LABORATORY..tbLabLogBook b WHERE b.RequestNum = c.RequestNum);

INSERT INTO LABORATORY..tbLabResult (RequestNum, LineNum, Exam, Result, Unit, NormalValue, PanicValue, isPanic)
SELECT
    c.RequestNum, v.LineNum, v.Exam, CASE WHEN c.Stat = 'Y' THEN ISNULL(v.PanicResult, v.Result) ELSE v.Result END, v.Unit, v.NormalValue,
    v.PanicValue, CASE WHEN c.Stat = 'Y' AND v.PanicResult IS NOT NULL THEN 1 ELSE 0 END
FROM STATION..tbNurseCommunicationFile c
INNER JOIN LABORATORY..tbLabLogBook b ON b.RequestNum = c.RequestNum
INNER JOIN TRIAL..LabValue v ON v.ItemID = c.ItemID
WHERE NOT EXISTS (SELECT 1 FROM LABORATORY..tbLabResult r WHERE r.RequestNum = c.RequestNum);
