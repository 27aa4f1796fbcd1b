-- The ledger of every account. A payment is a row of department "PY" with a negative amount.
CREATE TABLE tbBillDailyBill (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    IDNum varchar(10) NOT NULL,
    HospNum varchar(10) NULL,
    TransDate datetime NOT NULL,
    RevenueID varchar(2) NOT NULL,
    ItemID varchar(10) NULL,
    Description varchar(120) NULL,
    Quantity money NULL,
    Amount money NOT NULL,
    RefNum varchar(20) NULL,
    PPCode varchar(6) NULL,
    RequestNum int NULL,
    StationID varchar(6) NULL,
    UserID varchar(10) NULL
);
CREATE INDEX ixIDNum ON tbBillDailyBill (IDNum);
CREATE INDEX ixRefNum ON tbBillDailyBill (RefNum);
CREATE INDEX ixRequestNum ON tbBillDailyBill (RequestNum);
CREATE INDEX ixStation ON tbBillDailyBill (StationID, TransDate);
