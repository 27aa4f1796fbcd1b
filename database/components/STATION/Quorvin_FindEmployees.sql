CREATE PROCEDURE Quorvin_FindEmployees
    @LastName varchar(40)
AS
SELECT EmployeeID, LastName + ', ' + ISNULL(FirstName, '') AS Name
FROM PASSWORD..tbPasswordMain
WHERE LastName LIKE @LastName + '%'
ORDER BY LastName, FirstName;
