-- One row a code blue event
CREATE TABLE tbNurseCodeBlue (
    SequenceNo int IDENTITY(1, 1) PRIMARY KEY,
    IDNum varchar(10) NOT NULL,
    StationID varchar(6) NULL,
    RoomID varchar(10) NULL,
    EventDate datetime NULL,
    Remarks varchar(max) NULL,
    UserID varchar(10) NULL,
    DateLogged datetime NULL
);
CREATE INDEX ixIDNum ON tbNurseCodeBlue (IDNum);
