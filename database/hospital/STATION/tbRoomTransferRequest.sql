-- Room transfers for the admitting section. RecordStatus is "P" while one waits, "C" carried out, "R" revoked.
CREATE TABLE tbRoomTransferRequest (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    IDNum varchar(10) NOT NULL,
    RecordStatus varchar(1) NULL,
    NewRoomID varchar(10) NULL,
    RequestDate datetime NULL,
    UserID varchar(10) NULL
);
CREATE INDEX ixIDNum ON tbRoomTransferRequest (IDNum);
