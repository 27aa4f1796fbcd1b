CREATE PROCEDURE sp_Get_AdmPackages
    @Module int
AS
SELECT p.PackageID, p.Package, SUM(i.Amount) AS Gross
FROM BUILD_FILE..tbCoAdmPackage p
INNER JOIN BUILD_FILE..tbCoAdmPackageItem i ON i.PackageID = p.PackageID
WHERE i.Module = @Module
GROUP BY p.PackageID, p.Package
ORDER BY p.Package;
