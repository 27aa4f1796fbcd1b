-- A procedure among the insurer's active ones, or else in the relative value scale
-- Arguments: RVS code
-- Returns: no row for a code that neither has; else Description, Unit, and of its package
-- Package, Amount, PF, isAllowSecondCR, CaseRatePercentage, HCIPercentage, PFPercentage
-- To be fitted: tbMedRVS (Description)
CREATE PROCEDURE Quorvin_GetProcedureCode
    @Code varchar(40)
AS
SELECT COALESCE(m.Description, v.Description) AS Description, v.Unit, k.Package, k.Amount, k.PF, k.isAllowSecondCR, k.CaseRatePercentage, k.HCIPercentage, k.PFPercentage
FROM (SELECT @Code AS Code) x
LEFT JOIN MEDICARE..tbMed_Procedures m ON m.RVSCode = x.Code AND m.Status = '1'
LEFT JOIN MEDICARE..tbMedRVS v ON v.Node_Key = x.Code
LEFT JOIN MEDICARE..tbMedPackage k ON k.PackageID = m.PackageID
WHERE m.RVSCode IS NOT NULL OR v.Node_Key IS NOT NULL;
