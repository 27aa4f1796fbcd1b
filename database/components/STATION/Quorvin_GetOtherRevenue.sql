-- The active item of a department's other revenue that has exactly this code
-- Arguments: the department, the code
-- Returns: the columns of Quorvin_FindExams, in one row or none
-- To be fitted: tbCoOtherRevenue (RateA to RateI, FixRate, and Status, which is "A" for an active item)
CREATE PROCEDURE Quorvin_GetOtherRevenue
    @RevenueID varchar(3),
    @Code varchar(120)
AS
SELECT
    OtherRevenueID AS Code, OtherRevenue AS Name, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH, RateI, FixRate,
    CONVERT(varchar(3), NULL) AS LabSectionID
FROM BUILD_FILE..tbCoOtherRevenue
WHERE OtherSectionID = @RevenueID AND OtherRevenueID = @Code AND Status = 'A';
