-- The hospital's own login answers here. Station is "ALL", one station or several with "|" between them.
CREATE PROCEDURE Quorvin_LogIn
    @UserID varchar(10),
    @AccessCode varchar(60)
AS
SELECT
    EmployeeID AS EmployeeCode,
    LastName + ', ' + ISNULL(FirstName, '') AS employeename,
    ISNULL(Stations, '') AS Station
FROM PASSWORD..tbPasswordMain
WHERE
    EmployeeID = @UserID
    AND Status = 'A'
    AND PWDCOMPARE(@AccessCode, AccessCode) = 1;
