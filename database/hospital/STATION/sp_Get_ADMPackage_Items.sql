CREATE PROCEDURE sp_Get_ADMPackage_Items
    @PackageID varchar(6),
    @Module int
AS
SELECT '' AS Mark, i.ItemID, i.RevenueID, i.Description, i.Quantity, i.Amount, r.LocationID, '1' AS Flag, '' AS Specimen, i.DosageID
FROM BUILD_FILE..tbCoAdmPackageItem i
LEFT JOIN BUILD_FILE..tbCoRevenueCode r ON r.RevenueID = i.RevenueID
WHERE i.PackageID = @PackageID AND i.Module = @Module
ORDER BY i.TransNum;
