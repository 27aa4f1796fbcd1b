-- Items on their way back to the pharmacy or to central supply. RecordStatus is empty while a request waits, then "X"
-- when the items were taken and "R" when it was revoked; "D" is a station's direct posting, which was never a request.
CREATE TABLE tbPharmaCommunication (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    HospNum varchar(10) NULL,
    IDNum varchar(10) NOT NULL,
    RevenueID varchar(2) NULL,
    ChargeSlip varchar(20) NULL,
    ItemID varchar(10) NOT NULL,
    QuantityIssued money NULL,
    Quantity money NULL,
    Amount money NULL,
    CreditMemo varchar(20) NULL,
    UserID varchar(10) NULL,
    StationID varchar(6) NULL,
    Remarks varchar(500) NULL,
    RequestDate datetime NULL,
    isPosted bit NULL,
    RecordStatus varchar(1) NULL
);
CREATE INDEX ixIDNum ON tbPharmaCommunication (IDNum);
