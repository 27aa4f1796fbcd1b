-- A department's active examinations, or its other revenue, whose code or name begins with the key
-- Arguments: the department, 1 for its other revenue and 0 for its own catalogue, the key
-- Returns: code and name first, then RateA to RateI, FixRate ("N" where the price may be changed), LabSectionID
-- To be fitted: the catalogues' columns for name, Status, FixRate and the rates, and that an active entry has the status "A"
CREATE PROCEDURE Quorvin_FindExams
    @RevenueID varchar(3),
    @IsOtherRevenue bit,
    @Key varchar(120)
AS
DECLARE @pattern varchar(121) = @Key + '%';
DECLARE @catalogue varchar(3) = CASE WHEN @IsOtherRevenue = 1 THEN '' ELSE @RevenueID END;
SELECT Code, Name, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH, RateI, FixRate, LabSectionID
FROM (
    SELECT
        OtherRevenueID AS Code, OtherRevenue AS Name, Status, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH,
        RateI, FixRate, CONVERT(varchar(3), NULL) AS LabSectionID
    FROM BUILD_FILE..tbCoOtherRevenue WHERE @IsOtherRevenue = 1 AND OtherSectionID = @RevenueID
    UNION ALL
    SELECT CTExamID, CTExam, Status, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH, NULL, NULL, NULL
    FROM BUILD_FILE..tbCoCTExam WHERE @catalogue = 'CT'
    UNION ALL
    SELECT HSExamID, HSExam, Status, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH, RateI, FixRate, NULL
    FROM BUILD_FILE..tbCoHSExam WHERE @catalogue = 'HS'
    UNION ALL
    SELECT LabExamID, LabExam, Status, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH, NULL, NULL, LabSectionID
    FROM BUILD_FILE..tbCoLabExam WHERE @catalogue = 'LB'
    UNION ALL
    SELECT NucExamID, NuclearExam, Status, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH, NULL, NULL, NULL
    FROM BUILD_FILE..tbCoNucExam WHERE @catalogue = 'NU'
    UNION ALL
    SELECT PTExamID, PTExam, Status, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH, NULL, NULL, NULL
    FROM BUILD_FILE..tbCoPTExam WHERE @catalogue = 'PT'
    UNION ALL
    SELECT RTSExamID, RTSExam, Status, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH, NULL, NULL, NULL
    FROM BUILD_FILE..tbCoRTSExam WHERE @catalogue = 'PA'
    UNION ALL
    SELECT UltraExamID, UltraExam, Status, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH, NULL, NULL, NULL
    FROM BUILD_FILE..tbCoUltraExam WHERE @catalogue = 'US'
    UNION ALL
    SELECT XrayExamID, XrayExam, Status, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH, NULL, NULL, NULL
    FROM BUILD_FILE..tbCoXrayExam WHERE @catalogue = 'XR'
) e
WHERE Status = 'A' AND (Name LIKE @pattern OR Code LIKE @pattern)
ORDER BY Name;
