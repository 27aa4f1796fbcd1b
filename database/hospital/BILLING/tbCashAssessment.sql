-- What the cashier is to collect before it is given or done, one row an item. RecordStatus is empty until then, "G"
-- when it was given, "R" when the assessment was revoked; ORNum is the cashier's receipt.
CREATE TABLE tbCashAssessment (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    Refnum varchar(20) NULL,
    HospNum varchar(10) NULL,
    IDNum varchar(10) NOT NULL,
    TransDate datetime NULL,
    RevenueID varchar(2) NOT NULL,
    ItemID varchar(10) NOT NULL,
    Description varchar(120) NULL,
    Quantity money NULL,
    Amount money NULL,
    Stat varchar(1) NULL,
    SpecimenID varchar(6) NULL,
    Remarks varchar(500) NULL,
    DoctorID varchar(20) NULL,
    DoctorName varchar(80) NULL,
    UserID varchar(10) NULL,
    ORNum varchar(12) NULL,
    PaidDate datetime NULL,
    RecordStatus varchar(1) NULL,
    RevokedBy varchar(10) NULL,
    RevokeReason varchar(500) NULL
);
CREATE INDEX ixIDNum ON tbCashAssessment (IDNum);
CREATE INDEX ixRefnum ON tbCashAssessment (Refnum);
