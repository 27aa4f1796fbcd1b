CREATE PROCEDURE Quorvin_FindDiagnoses
    @Key varchar(40)
AS
SELECT ICDCode, Description
FROM BUILD_FILE..tbICDDiagMain
WHERE Description LIKE @Key + '%' OR ICDCode LIKE @Key + '%'
ORDER BY ICDCode;
