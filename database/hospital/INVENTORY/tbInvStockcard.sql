-- Every item that went to a patient or came back. Kind is empty for an issue, "D" for a revocation, whose numbers are
-- negative, and "C" for a return, whose numbers are positive. RefNum is always the slip of the issue. Only what the
-- pharmacy issues on a request has a RequestNum. QuantityRec is what stayed unused or goes home.
CREATE TABLE tbInvStockcard (
    SequenceNumber int IDENTITY(1, 1) PRIMARY KEY,
    HospNum varchar(10) NULL,
    IDNum varchar(10) NOT NULL,
    PatientType varchar(1) NULL,
    RoomID varchar(10) NULL,
    ItemID varchar(10) NOT NULL,
    LocationID varchar(4) NOT NULL,
    RevenueID varchar(2) NULL,
    Kind varchar(1) NULL,
    TransDate datetime NOT NULL,
    RefNum varchar(20) NULL,
    RequestNum int NULL,
    CreditMemoNum varchar(20) NULL,
    Quantity money NOT NULL,
    QuantityIssued money NULL,
    Amount money NOT NULL,
    DosageID varchar(40) NULL,
    Doctor varchar(80) NULL,
    UserID varchar(10) NULL,
    PackageID varchar(10) NULL,
    Remarks varchar(500) NULL,
    QuantityRec money NULL,
    HomeMeds bit NULL
);
CREATE INDEX ixIDNum ON tbInvStockcard (IDNum);
CREATE INDEX ixRefNum ON tbInvStockcard (RefNum);
CREATE INDEX ixRequestNum ON tbInvStockcard (RequestNum);
CREATE INDEX ixCreditMemoNum ON tbInvStockcard (CreditMemoNum);
