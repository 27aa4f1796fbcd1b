-- EmployeeRights is "|1|2|29"
CREATE TABLE tbNurseUserRights (
    EmployeeID varchar(10) NOT NULL PRIMARY KEY,
    EmployeeRights varchar(400) NULL
);
