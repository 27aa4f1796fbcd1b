CREATE PROCEDURE Quorvin_FindDiets
    @Key varchar(40)
AS
SELECT DietID, Diet, Remarks
FROM BUILD_FILE..tbCoDiet
WHERE Diet LIKE @Key + '%' OR DietID LIKE @Key + '%'
ORDER BY Diet;
