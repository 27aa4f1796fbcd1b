-- One row where this user ID and access code belong to somebody who may act for the station
CREATE PROCEDURE sp_Check_User_Department_Access
    @UserID varchar(10),
    @AccessCode varchar(60),
    @StationID varchar(6)
AS
SELECT EmployeeID
FROM PASSWORD..tbPasswordMain
WHERE
    EmployeeID = @UserID
    AND Status = 'A'
    AND PWDCOMPARE(@AccessCode, AccessCode) = 1
    AND (Stations = 'ALL' OR '|' + Stations + '|' LIKE '%|' + @StationID + '|%');
