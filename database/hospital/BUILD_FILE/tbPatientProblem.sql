-- A problem is chosen by its description, so no two have the same
CREATE TABLE tbPatientProblem (
    ID int IDENTITY(1, 1) PRIMARY KEY,
    PPCode varchar(6) NOT NULL,
    Description varchar(80) NOT NULL,
    AllowSeparateClaim varchar(1) NULL
);
CREATE UNIQUE INDEX ixPPCode ON tbPatientProblem (PPCode);
CREATE UNIQUE INDEX ixDescription ON tbPatientProblem (Description);
