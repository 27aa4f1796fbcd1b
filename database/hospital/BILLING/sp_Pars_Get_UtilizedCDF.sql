CREATE PROCEDURE sp_Pars_Get_UtilizedCDF
    @HospNum varchar(10)
AS
SELECT SUM(Utilized) AS Amount FROM BILLING..tbParsCDFTransaction WHERE HospNum = @HospNum;
