-- The staff. Stations is "ALL", one station or several with "|" between them; DoctorID marks a doctor.
CREATE TABLE tbPasswordMain (
    EmployeeID varchar(10) NOT NULL PRIMARY KEY,
    LastName varchar(40) NOT NULL,
    FirstName varchar(40) NULL,
    MiddleName varchar(40) NULL,
    AccessCode varbinary(256) NULL,
    Stations varchar(200) NULL,
    DoctorID varchar(20) NULL,
    DepartmentID varchar(4) NULL,
    Status varchar(1) NULL
);
