-- Requests to rehabilitation medicine in the doctor's words. Status "P" is pending, "X" processed, "C" canceled.
CREATE TABLE tbNursePTRequestLink (
    Requestnum int IDENTITY(1, 1) PRIMARY KEY,
    IDNum varchar(10) NOT NULL,
    NurseID varchar(10) NULL,
    Remarks varchar(1000) NULL,
    RequestDocID varchar(20) NULL,
    RequestDate datetime NULL,
    Status varchar(1) NULL,
    ProcessDate datetime NULL,
    ProcessBy varchar(10) NULL
);
CREATE INDEX ixIDNum ON tbNursePTRequestLink (IDNum);
