-- A diagnosis in the hospital's catalogue and among the insurer's active case rates
-- Arguments: ICD code
-- Returns: no row for a code that neither has; else Description, CaseRateDescription, and of its package
-- Package, Amount, PF, isAllowSecondCR, CaseRatePercentage, HCIPercentage, PFPercentage
-- To be fitted: tbICDDiagMain (ICDCode), tbMed_MedicalCaseRates (ICDCode)
CREATE PROCEDURE Quorvin_GetDiagnosisCode
    @Code varchar(40)
AS
SELECT d.Description, c.Description AS CaseRateDescription, k.Package, k.Amount, k.PF, k.isAllowSecondCR, k.CaseRatePercentage, k.HCIPercentage, k.PFPercentage
FROM (SELECT @Code AS Code) x
LEFT JOIN BUILD_FILE..tbICDDiagMain d ON d.ICDCode = x.Code
LEFT JOIN MEDICARE..tbMed_MedicalCaseRates c ON c.ICDCode = x.Code AND c.Status = '1'
LEFT JOIN MEDICARE..tbMedPackage k ON k.PackageID = c.PackageID
WHERE d.ICDCode IS NOT NULL OR c.ICDCode IS NOT NULL;
