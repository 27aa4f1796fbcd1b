-- The hospital's own login answers here. Station is "ALL", one station or several with "|" between them.
-- Arguments: user ID, the access code as it was typed
-- Returns: EmployeeCode, which must be that user ID, employeename, Station, FullName for what is signed; no row when
--   they do not match
-- To be fitted: tbPasswordMain (Stations, AccessCode, and Status, which is "A" for who may log in), and how the
--   hospital keeps access codes
CREATE PROCEDURE Quorvin_LogIn
    @UserID varchar(10),
    @AccessCode varchar(60)
AS
SELECT
    EmployeeID AS EmployeeCode,
    LastName + ', ' + ISNULL(FirstName, '') AS employeename,
    ISNULL(Stations, '') AS Station,
    LastName + ', ' + ISNULL(FirstName, '') + ISNULL(' ' + MiddleName, '') AS FullName
FROM PASSWORD..tbPasswordMain
WHERE
    EmployeeID = @UserID
    AND Status = 'A'
    AND PWDCOMPARE(@AccessCode, AccessCode) = 1;
