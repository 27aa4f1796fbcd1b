-- A catalogue of the hospital, for the lists of doctors and of procedures, supplies and drugs
-- Arguments: "A" for the active doctors, "I" for the inactive ones, "P" for the active procedures, supplies and drugs
-- Returns: Heading (the specialty or the department), Code, Name
-- To be fitted: tbCoDoctor (Specialty, Status), the catalogues' columns for name and Status, and that an active entry has the
--   status "A"; tbInvent and its columns, tbInvMaster (ItemName, Description, Inactive), tbCoRevenueCode (ItemName)
CREATE PROCEDURE Quorvin_GetCatalogue
    @List varchar(1)
AS
IF @List IN ('A', 'I')
    SELECT
        ISNULL(NULLIF(Specialty, ''), 'No specialty') AS Heading, DoctorID AS Code,
        RTRIM(LastName + ', ' + ISNULL(FirstName, '') + ' ' + ISNULL(MiddleName, '')) AS Name
    FROM BUILD_FILE..tbCoDoctor
    WHERE CASE WHEN Status = 'A' THEN 'A' ELSE 'I' END = @List;
ELSE
    SELECT ISNULL(d.ItemName, e.RevenueID) AS Heading, e.Code, e.Name
    FROM (
        SELECT OtherSectionID AS RevenueID, OtherRevenueID AS Code, OtherRevenue AS Name, Status FROM BUILD_FILE..tbCoOtherRevenue
        UNION ALL SELECT 'CT', CTExamID, CTExam, Status FROM BUILD_FILE..tbCoCTExam
        UNION ALL SELECT 'HS', HSExamID, HSExam, Status FROM BUILD_FILE..tbCoHSExam
        UNION ALL SELECT 'LB', LabExamID, LabExam, Status FROM BUILD_FILE..tbCoLabExam
        UNION ALL SELECT 'NU', NucExamID, NuclearExam, Status FROM BUILD_FILE..tbCoNucExam
        UNION ALL SELECT 'PT', PTExamID, PTExam, Status FROM BUILD_FILE..tbCoPTExam
        UNION ALL SELECT 'PA', RTSExamID, RTSExam, Status FROM BUILD_FILE..tbCoRTSExam
        UNION ALL SELECT 'US', UltraExamID, UltraExam, Status FROM BUILD_FILE..tbCoUltraExam
        UNION ALL SELECT 'XR', XrayExamID, XrayExam, Status FROM BUILD_FILE..tbCoXrayExam
        UNION ALL
        SELECT r.RevenueID, i.ItemID, RTRIM(i.ItemName + ' ' + ISNULL(i.Description, '')), 'A'
        FROM BUILD_FILE..tbCoRevenueCode r
        INNER JOIN INVENTORY..tbInvent s ON s.LocationID = r.LocationID
        INNER JOIN INVENTORY..tbInvMaster i ON i.ItemID = s.ItemID
        WHERE r.RevenueID IN ('PH', 'CS') AND ISNULL(i.Inactive, 0) = 0
    ) e
    LEFT JOIN BUILD_FILE..tbCoRevenueCode d ON d.RevenueID = e.RevenueID
    WHERE e.Status = 'A';
