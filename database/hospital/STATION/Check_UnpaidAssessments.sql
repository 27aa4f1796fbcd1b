-- The assessments of an admission that the cashier has not collected, as the department asks for them
CREATE PROCEDURE Check_UnpaidAssessments
    @IDNum varchar(10),
    @Department varchar(2)
AS
SELECT Refnum, Description
FROM BILLING..tbCashAssessment
WHERE IDNum = @IDNum AND ORNum IS NULL AND ISNULL(RecordStatus, '') = '';
