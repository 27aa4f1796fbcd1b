-- Who allowed a charge that the rules would refuse, and why
CREATE TABLE tbBillAdjustInfo (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    IDNum varchar(10) NOT NULL,
    RevenueID varchar(2) NOT NULL,
    ItemID varchar(10) NOT NULL,
    Amount money NULL,
    SupervisorID varchar(10) NULL,
    Quantity money NULL,
    Refnum varchar(20) NULL,
    Remarks varchar(500) NULL,
    TransDate datetime NULL
);
CREATE INDEX ixRefnum ON tbBillAdjustInfo (Refnum);
