-- Writes the heart station's results. A package is an electrocardiogram and an echo.
CREATE PROCEDURE PlayHeartStation
AS
SET NOCOUNT ON;
INSERT INTO CARDIO..tbHrtLogBook (
    RequestNum, IDNum, ItemID, Exam, RequestDate, ResultDate, FormType, TreadmillType, EchoClassification, ReaderID, Cardiologist, Conclusion
)
SELECT
    CONVERT(varchar(12), RequestNum), IDNum, ItemID, Exam, RequestDate, ResultDate, FormType, CASE FormType WHEN 'T' THEN 1 END,
    EchoClassification, ReaderID, Reader, Impression
FROM TRIAL..Answer
WHERE RevenueID = 'HS' AND CONVERT(varchar(12), RequestNum) NOT IN (SELECT RequestNum FROM CARDIO..tbHrtLogBook);

INSERT INTO CARDIO..tbHrtLogBook (
    RequestNum, PackageNum, IDNum, ItemID, Exam, RequestDate, ResultDate, FormType, EchoClassification, ReaderID, Cardiologist, Conclusion
)
SELECT
    b.RequestNum + CASE r.ItemID WHEN 'ECG' THEN '-1' ELSE '-2' END, b.RequestNum, b.IDNum, r.ItemID, e.HSExam, b.RequestDate, b.ResultDate,
    r.FormType, r.EchoClassification, r.ReaderID, b.Cardiologist, r.Impression
FROM CARDIO..tbHrtLogBook b
INNER JOIN TRIAL..Reading r ON r.RevenueID = 'HS' AND r.ItemID IN ('ECG', '2DPL')
INNER JOIN BUILD_FILE..tbCoHSExam e ON e.HSExamID = r.ItemID
WHERE b.FormType = '' AND NOT EXISTS (SELECT 1 FROM CARDIO..tbHrtLogBook m WHERE m.PackageNum = b.RequestNum);

INSERT INTO CARDIO..tbHrtFinding (RequestNum, LineNum, Label, Value)
SELECT b.RequestNum, f.LineNum, f.Label, f.Value
FROM CARDIO..tbHrtLogBook b
LEFT JOIN TRIAL..Reading r ON r.RevenueID = 'HS' AND r.ItemID = b.ItemID
INNER JOIN TRIAL..Finding f ON f.Findings = ISNULL(r.Findings, 'ECG')
WHERE b.RequestNum NOT IN (SELECT RequestNum FROM CARDIO..tbHrtFinding);

INSERT INTO CARDIO..tbHrt_ExamStressTestResult (RequestNum, Protocol)
SELECT RequestNum, '3' FROM CARDIO..tbHrtLogBook
WHERE FormType = 'T' AND RequestNum NOT IN (SELECT RequestNum FROM CARDIO..tbHrt_ExamStressTestResult);
