-- The staff, for the window of user rights
-- Arguments: the beginning of the last name
-- Returns: EmployeeID, Name
-- To be fitted: tbPasswordMain (LastName, FirstName)
CREATE PROCEDURE Quorvin_FindEmployees
    @LastName varchar(40)
AS
SELECT EmployeeID, LastName + ', ' + ISNULL(FirstName, '') AS Name
FROM PASSWORD..tbPasswordMain
WHERE LastName LIKE @LastName + '%'
ORDER BY LastName, FirstName;
