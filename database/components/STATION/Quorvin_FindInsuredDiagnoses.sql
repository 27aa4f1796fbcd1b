-- As Quorvin_FindDiagnoses, with the active codes that only the insurer's catalogue has
-- Arguments: the key; empty for all
-- Returns: code, description, in this order
-- To be fitted: tbICDDiagMain (ICDCode), tbMed_MedicalCaseRates (ICDCode)
CREATE PROCEDURE Quorvin_FindInsuredDiagnoses
    @Key varchar(40)
AS
SELECT ICDCode, Description
FROM BUILD_FILE..tbICDDiagMain
WHERE Description LIKE @Key + '%' OR ICDCode LIKE @Key + '%'
UNION
SELECT c.ICDCode, c.Description
FROM MEDICARE..tbMed_MedicalCaseRates c
WHERE
    c.Status = '1' AND (c.Description LIKE @Key + '%' OR c.ICDCode LIKE @Key + '%')
    AND NOT EXISTS (SELECT 1 FROM BUILD_FILE..tbICDDiagMain d WHERE d.ICDCode = c.ICDCode)
ORDER BY ICDCode;
