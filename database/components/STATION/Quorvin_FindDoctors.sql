-- The active doctors whose code or name begins with the key, as in ESCUDERO, MARCO GARCIA or DR MARCO ESCUDERO; a first
-- name alone finds nobody
-- Arguments: the key; empty for all
-- Returns: code, name, specialty, in this order; then MiddleName
-- To be fitted: tbCoDoctor (Specialty, Status), and that an active doctor has the status "A"
CREATE PROCEDURE Quorvin_FindDoctors
    @Key varchar(40)
AS
DECLARE @Name varchar(40) = REPLACE(REPLACE(@Key, ',', ' '), '  ', ' ');
IF @Name LIKE 'DR[. ]%' SET @Name = LTRIM(SUBSTRING(@Name, 4, 40));
IF @Name LIKE 'DRA[. ]%' SET @Name = LTRIM(SUBSTRING(@Name, 5, 40));
DECLARE @Pattern varchar(330) = STATION.dbo.Quorvin_NamePattern(@Name);

SELECT DoctorID, RTRIM(LastName) + ', ' + ISNULL(FirstName, '') AS Name, Specialty, MiddleName
FROM BUILD_FILE..tbCoDoctor
WHERE
    Status = 'A'
    AND (
        DoctorID LIKE @Key + '%'
        OR REPLACE(RTRIM(LastName), ',', '') + ' ' + ISNULL(RTRIM(FirstName), '') + ISNULL(' ' + MiddleName, '') LIKE @Pattern
        OR (RTRIM(FirstName) + ' ' + LastName LIKE @Pattern AND LEN(@Name) > LEN(FirstName) + 1)
    )
ORDER BY LastName, FirstName;
