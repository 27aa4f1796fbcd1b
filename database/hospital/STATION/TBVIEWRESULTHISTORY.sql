-- Who has looked at which laboratory result
CREATE TABLE TBVIEWRESULTHISTORY (
    ChargeSlip varchar(20) NULL,
    RequestNum varchar(12) NULL,
    ViewKind varchar(20) NULL,
    UserID varchar(10) NULL,
    ViewDate datetime NULL,
    Workstation varchar(128) NULL,
    IDNum varchar(10) NULL
);
