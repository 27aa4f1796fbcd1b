-- The lines of the credit memos that a user has printed, for the reports of the hospital's other programs
CREATE TABLE tbPharmaCMPrint (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    UserID varchar(10) NOT NULL,
    IDNum varchar(10) NOT NULL,
    RefNum varchar(20) NOT NULL,
    ChargeSlip varchar(20) NULL,
    Description varchar(90) NULL,
    Quantity float NULL,
    QuantityIssued int NULL,
    Amount money NULL
);
CREATE INDEX ixRefNum ON tbPharmaCMPrint (RefNum);
