-- The active doctors whose code or name begins with the key; the middle name comes last
-- Arguments: the key; empty for all
-- Returns: code, name, specialty, in this order; then MiddleName
-- To be fitted: tbCoDoctor (Specialty, Status)
CREATE PROCEDURE Quorvin_FindDoctors
    @Key varchar(40)
AS
SELECT DoctorID, LastName + ', ' + ISNULL(FirstName, '') AS Name, Specialty, MiddleName
FROM BUILD_FILE..tbCoDoctor
WHERE Status = 'A' AND (LastName + ', ' + ISNULL(FirstName, '') + ISNULL(' ' + MiddleName, '') LIKE @Key + '%' OR DoctorID LIKE @Key + '%')
ORDER BY LastName, FirstName;
