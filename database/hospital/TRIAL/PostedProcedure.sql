-- What the operating room has posted
CREATE TABLE PostedProcedure (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    IDNum varchar(10) NOT NULL,
    RVSCode varchar(10) NOT NULL,
    OperationDate datetime NULL
);
