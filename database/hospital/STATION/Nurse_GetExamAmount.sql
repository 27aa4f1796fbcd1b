-- The price of an examination for a rate class. "AS" is an HMO's patient in a room of class A.
CREATE PROCEDURE Nurse_GetExamAmount
    @RevenueID varchar(2),
    @RateClass varchar(2),
    @ExamID varchar(10)
AS
SELECT
    CASE LEFT(@RateClass, 1)
        WHEN 'A' THEN RateA
        WHEN 'B' THEN RateB
        WHEN 'C' THEN RateC
        WHEN 'D' THEN RateD
        WHEN 'E' THEN RateE
        WHEN 'F' THEN RateF
        WHEN 'G' THEN RateG
        WHEN 'H' THEN RateH
    END AS Amount
FROM BUILD_FILE..ExamRates
WHERE RevenueID = @RevenueID AND ExamID = @ExamID;
