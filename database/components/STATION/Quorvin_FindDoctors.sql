CREATE PROCEDURE Quorvin_FindDoctors
    @Key varchar(40)
AS
SELECT DoctorID, LastName + ', ' + ISNULL(FirstName, '') AS Name, Specialty
FROM BUILD_FILE..tbCoDoctor
WHERE Status = 'A' AND (LastName LIKE @Key + '%' OR DoctorID LIKE @Key + '%')
ORDER BY LastName, FirstName;
