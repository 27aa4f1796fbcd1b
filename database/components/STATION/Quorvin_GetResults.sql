-- The results of one admission in one department, the latest first
-- Arguments: admission number, type ("1" X-ray, "2" ultrasound, "3" CT, "4" laboratory)
-- Returns: for the laboratory RequestNum, Resultdate, LabExamID, LabExam, SectionName, Reference; else "TRANS. NO", "EXAM. NAME",
--   "TRANS. DATE", "RESULT DATE", "DR. LASTNAME", "DR. FIRSTNAME", "DR. MiddleName", Interpretation
-- To be fitted: the view Quorvin_ImagingResults, tbLabLogBook (IDNum, Reference, LabExamID, LabExam, SectionName, ResultDate)
CREATE PROCEDURE Quorvin_GetResults
    @IDNum varchar(10),
    @Type varchar(1)
AS
IF @Type = '4'
    SELECT RequestNum, ResultDate AS Resultdate, LabExamID, LabExam, SectionName, Reference
    FROM LABORATORY..tbLabLogBook
    WHERE IDNum = @IDNum
    ORDER BY tbLabLogBook.ResultDate DESC, RequestNum DESC;
ELSE
    SELECT
        RequestNum AS [TRANS. NO], Exam AS [EXAM. NAME], RequestDate AS [TRANS. DATE], ResultDate AS [RESULT DATE],
        LastName AS [DR. LASTNAME], FirstName AS [DR. FIRSTNAME], MiddleName AS [DR. MiddleName], Interpretation
    FROM STATION..Quorvin_ImagingResults
    WHERE IDNum = @IDNum AND RevenueID = CASE @Type WHEN '1' THEN 'XR' WHEN '2' THEN 'US' WHEN '3' THEN 'CT' END
    ORDER BY ResultDate DESC, RequestNum DESC;
