-- The diagnoses whose code or description begins with the key
-- Arguments: the key; empty for all
-- Returns: code, description, in this order
-- To be fitted: tbICDDiagMain (ICDCode)
CREATE PROCEDURE Quorvin_FindDiagnoses
    @Key varchar(40)
AS
SELECT ICDCode, Description
FROM BUILD_FILE..tbICDDiagMain
WHERE Description LIKE @Key + '%' OR ICDCode LIKE @Key + '%'
ORDER BY ICDCode;
