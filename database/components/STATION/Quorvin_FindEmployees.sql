-- The staff, for the window of user rights
-- Arguments: the beginning of the name, such as CRUZ or CRUZ, AN
-- Returns: EmployeeID, Name
-- To be fitted: nothing
CREATE PROCEDURE Quorvin_FindEmployees
    @LastName varchar(40)
AS
SELECT EmployeeID, RTRIM(LastName) + ', ' + ISNULL(FirstName, '') AS Name
FROM PASSWORD..tbPasswordMain
WHERE RTRIM(LastName) + ', ' + ISNULL(FirstName, '') LIKE STATION.dbo.Quorvin_NamePattern(@LastName)
ORDER BY LastName, FirstName;
