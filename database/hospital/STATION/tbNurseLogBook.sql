-- What each station asked of the departments. ReferenceNum is the number under which it was charged.
-- Only a service that the station charged itself has DrCr: "D", or "C" for its reversal.
CREATE TABLE tbNurseLogBook (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    RequestNum int NULL,
    HospNum varchar(10) NULL,
    IDNum varchar(10) NOT NULL,
    RevenueID varchar(2) NOT NULL,
    ItemID varchar(10) NOT NULL,
    Description varchar(120) NULL,
    Quantity money NULL,
    Amount money NULL,
    StationID varchar(6) NULL,
    UserID varchar(10) NULL,
    TransDate datetime NULL,
    ReferenceNum varchar(20) NULL,
    DrCr varchar(1) NULL,
    ARCode varchar(10) NULL,
    PackageID varchar(10) NULL,
    SpecimenID varchar(10) NULL,
    ABPrintDate datetime NULL,
    ABPrintedBy varchar(10) NULL
);
CREATE INDEX ixIDNum ON tbNurseLogBook (IDNum);
CREATE INDEX ixRequestNum ON tbNurseLogBook (RequestNum);
