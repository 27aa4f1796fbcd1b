CREATE TABLE tbAdmRoomTransfer (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    IDNum varchar(10) NOT NULL,
    OldRoomID varchar(10) NULL,
    OldRoomRate money NULL,
    RoomID varchar(10) NULL,
    RoomRate money NULL,
    TransferDate datetime NULL,
    UserID varchar(10) NULL
);
CREATE INDEX ixIDNum ON tbAdmRoomTransfer (IDNum);
