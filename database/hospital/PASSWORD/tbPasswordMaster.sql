-- The names of the staff, for those who may not see access codes
CREATE VIEW tbPasswordMaster
AS
SELECT EmployeeID, LastName, FirstName, MiddleName
FROM PASSWORD..tbPasswordMain;
