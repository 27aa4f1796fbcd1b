-- The diets whose code or name begins with the key
-- Arguments: the key; empty for all
-- Returns: code, name, remarks, in this order
-- To be fitted: tbCoDiet (Remarks)
CREATE PROCEDURE Quorvin_FindDiets
    @Key varchar(40)
AS
SELECT DietID, Diet, Remarks
FROM BUILD_FILE..tbCoDiet
WHERE Diet LIKE @Key + '%' OR DietID LIKE @Key + '%'
ORDER BY Diet;
