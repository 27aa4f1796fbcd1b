-- The lines of one assessment slip, without the revoked ones
-- Arguments: the admission number, the assessment number
-- Returns: Department, Code, Description, Quantity, Amount, StatMark ("STAT" or empty), Specimen, Remarks, Doctor
-- To be fitted: the columns of tbCashAssessment other than Refnum, and how it marks a revoked line and one that is "STAT"
CREATE PROCEDURE Quorvin_GetAssessment
    @IDNum varchar(10),
    @RefNum varchar(20)
AS
SELECT
    a.RevenueID AS Department, a.ItemID AS Code, a.Description, CONVERT(float, a.Quantity) AS Quantity, a.Amount,
    CASE WHEN a.Stat = 'Y' THEN 'STAT' ELSE '' END AS StatMark, s.Specimen, a.Remarks, a.DoctorName AS Doctor
FROM BILLING..tbCashAssessment a
LEFT JOIN BUILD_FILE..tbCoLabSpecimen s ON s.SpecimenID = a.SpecimenID
WHERE a.IDNum = @IDNum AND a.Refnum = @RefNum AND ISNULL(a.RecordStatus, '') <> 'R'
ORDER BY a.TransNum;
