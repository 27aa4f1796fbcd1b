-- One row a person, for life
CREATE TABLE tbMaster (
    HospNum varchar(10) NOT NULL PRIMARY KEY,
    OldHospNum varchar(20) NULL,
    LastName varchar(40) NOT NULL,
    FirstName varchar(40) NULL,
    MiddleName varchar(40) NULL,
    Sex varchar(1) NULL,
    BirthDate datetime NULL,
    CivilStatus varchar(20) NULL,
    Address varchar(160) NULL,
    BirthPlace varchar(80) NULL,
    Nationality varchar(40) NULL,
    Religion varchar(40) NULL,
    SpouseName varchar(80) NULL,
    FatherName varchar(80) NULL,
    MotherName varchar(80) NULL,
    BloodType varchar(5) NULL,
    AccountNum varchar(10) NULL
);
CREATE INDEX ixLastName ON tbMaster (LastName);
