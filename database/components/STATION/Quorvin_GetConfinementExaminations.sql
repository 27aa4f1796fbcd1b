-- The examinations of one admission that a radiology department ("XR", "US" or "CT") has read
-- Arguments: admission number, department code
-- Returns: Examination, ExamDate, Interpretation
-- To be fitted: tbNurseCommunicationFile (Description, ResultDate), and how the three result tables are joined to it
CREATE PROCEDURE Quorvin_GetConfinementExaminations
    @IDNum varchar(10),
    @RevenueID varchar(2)
AS
SELECT c.Description AS Examination, c.ResultDate AS ExamDate, COALESCE(x.Interpretation, u.Interpretation, t.Interpretation) AS Interpretation
FROM STATION..tbNurseCommunicationFile c
LEFT JOIN RADIOLOGY..tbXRResult x ON x.RequestNum = c.RequestNum
LEFT JOIN RADIOLOGY..tbUlResult u ON u.RequestNum = c.RequestNum
LEFT JOIN RADIOLOGY..tbCTResult t ON t.RequestNum = c.RequestNum
WHERE c.IDNum = @IDNum AND c.RevenueID = @RevenueID AND c.ResultDate IS NOT NULL
ORDER BY c.ResultDate, c.RequestNum;
