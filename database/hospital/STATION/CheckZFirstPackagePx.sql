CREATE PROCEDURE CheckZFirstPackagePx
    @HospNum varchar(10)
AS
SELECT CONVERT(varchar(10), LastTransaction, 101) AS LastPDTransaction FROM CAPD..tbFirstPackagePatient WHERE HospNum = @HospNum;
