CREATE TABLE tbPatientProblem (
    PPCode varchar(6) NOT NULL PRIMARY KEY,
    Description varchar(80) NOT NULL,
    AllowSeparateClaim varchar(1) NULL
);
