-- The examinations of one admission that a radiology department ("XR", "US" or "CT") has read
-- Arguments: admission number, department code
-- Returns: Examination, ExamDate, Interpretation
-- To be fitted: the view Quorvin_ImagingResults
CREATE PROCEDURE Quorvin_GetConfinementExaminations
    @IDNum varchar(10),
    @RevenueID varchar(3)
AS
SELECT Exam AS Examination, ResultDate AS ExamDate, Interpretation
FROM STATION..Quorvin_ImagingResults
WHERE IDNum = @IDNum AND RevenueID = @RevenueID
ORDER BY ResultDate, RequestNum;
