CREATE TABLE tbPatientProblem (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    IDNum varchar(10) NOT NULL,
    PPCode varchar(6) NOT NULL,
    StartDate datetime NULL,
    AllowSeparateClaim varchar(1) NULL,
    HospNum varchar(10) NULL,
    UserID varchar(10) NULL
);
CREATE INDEX ixIDNum ON tbPatientProblem (IDNum);
