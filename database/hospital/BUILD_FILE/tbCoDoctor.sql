CREATE TABLE tbCoDoctor (
    DoctorID varchar(20) NOT NULL PRIMARY KEY,
    LastName varchar(40) NOT NULL,
    FirstName varchar(40) NULL,
    MiddleName varchar(40) NULL,
    Specialty varchar(40) NULL,
    PHICRole varchar(4) NULL,
    CellPhone varchar(20) NULL,
    S2Number varchar(20) NULL,
    Status varchar(1) NULL
);
CREATE INDEX ixLastName ON tbCoDoctor (LastName);
