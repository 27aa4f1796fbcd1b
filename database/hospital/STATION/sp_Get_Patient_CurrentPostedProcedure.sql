-- The procedures that were posted for an admission, with their package's shares as the fees
CREATE PROCEDURE sp_Get_Patient_CurrentPostedProcedure
    @IDNum varchar(10)
AS
SELECT o.RVSCode, m.Description, v.Unit, o.OperationDate, k.Amount - k.PF AS HospitalFee, k.PF AS ProfessionalFee, k.Package
FROM TRIAL..PostedProcedure o
LEFT JOIN MEDICARE..tbMed_Procedures m ON m.RVSCode = o.RVSCode
LEFT JOIN MEDICARE..tbMedRVS v ON v.Node_Key = o.RVSCode
LEFT JOIN MEDICARE..tbMedPackage k ON k.PackageID = m.PackageID
WHERE o.IDNum = @IDNum
ORDER BY o.TransNum;
