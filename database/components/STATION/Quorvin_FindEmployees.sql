-- The staff, for the window of user rights. An N also finds an N with a tilde, CHAR(209).
-- Arguments: the beginning of the name, such as CRUZ or CRUZ, AN
-- Returns: EmployeeID, Name
-- To be fitted: tbPasswordMain (LastName, FirstName)
CREATE PROCEDURE Quorvin_FindEmployees
    @LastName varchar(40)
AS
SELECT EmployeeID, LastName + ', ' + ISNULL(FirstName, '') AS Name
FROM PASSWORD..tbPasswordMain
WHERE LastName + ', ' + ISNULL(FirstName, '') LIKE REPLACE(@LastName, 'N', '[N' + CHAR(209) + ']') + '%'
ORDER BY LastName, FirstName;
