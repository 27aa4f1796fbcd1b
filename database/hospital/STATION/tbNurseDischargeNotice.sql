-- RecordStatus "F" for a final notice, "P" when billing has printed it
CREATE TABLE tbNurseDischargeNotice (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    IDNum varchar(10) NOT NULL,
    RecordStatus varchar(1) NULL,
    TransDate datetime NULL,
    UserID varchar(10) NULL
);
CREATE INDEX ixIDNum ON tbNurseDischargeNotice (IDNum);
