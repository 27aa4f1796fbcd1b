-- Room transfers that the admitting section has yet to answer (RecordStatus "P")
CREATE TABLE tbRoomTransferRequest (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    IDNum varchar(10) NOT NULL,
    RecordStatus varchar(1) NULL
);
CREATE INDEX ixIDNum ON tbRoomTransferRequest (IDNum);
