-- Medicines that a patient is to take home. RECORDSTATUS is empty while a line is pending, "X" when the pharmacy has
-- issued it, "R" when it was revoked. The numbers begin above 9,000,000, where no other request has one.
CREATE TABLE TBNURSEHOMEMEDS (
    REQUESTNUM int NOT NULL PRIMARY KEY,
    HospNum varchar(10) NULL,
    IDNum varchar(10) NOT NULL,
    RevenueID varchar(2) NOT NULL,
    ItemID varchar(10) NOT NULL,
    Description varchar(120) NULL,
    Quantity money NULL,
    Amount money NULL,
    Dosage varchar(40) NULL,
    Remarks varchar(500) NULL,
    DoctorID varchar(20) NULL,
    DoctorName varchar(80) NULL,
    StationID varchar(6) NULL,
    Stat varchar(1) NULL,
    ByGeneric varchar(1) NULL,
    ReferenceNum varchar(12) NULL,
    RECORDSTATUS varchar(1) NULL,
    RequestDate datetime NULL,
    RequestBy varchar(10) NULL,
    ProcessDate datetime NULL,
    ProcessBy varchar(10) NULL,
    REVOKE_DATE datetime NULL,
    REVOKE_USERID varchar(10) NULL,
    REVOKE_STATIONID varchar(6) NULL
);
CREATE INDEX ixIDNum ON TBNURSEHOMEMEDS (IDNum);
