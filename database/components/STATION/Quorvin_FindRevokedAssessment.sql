-- Whether the revocation of an assessed line has arrived, after the connection was lost
-- Arguments: the admission number, the line's ID as the lists of assessments give it
-- Returns: a row if that line is revoked
-- To be fitted: tbCashAssessment (IDNum, and TransNum as the line's ID), and how it marks a revoked line
CREATE PROCEDURE Quorvin_FindRevokedAssessment
    @IDNum varchar(10),
    @Line varchar(20)
AS
SELECT 1 AS Found
FROM BILLING..tbCashAssessment
WHERE IDNum = @IDNum AND CONVERT(varchar(20), TransNum) = @Line AND RecordStatus = 'R';
