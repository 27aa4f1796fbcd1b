-- A transfer that admission has entered; an empty status waits for the station
CREATE TABLE tbRoom_Transfer_Communication (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    IDNum varchar(10) NOT NULL,
    HospNum varchar(10) NOT NULL,
    OriginalRoomID varchar(10) NULL,
    DestinationRoomID varchar(10) NULL,
    RoomRate money NULL,
    RequestDate datetime NULL,
    RecordStatus varchar(1) NULL,
    ProcessDate datetime NULL,
    ProcessBy varchar(10) NULL
);
CREATE INDEX ixIDNum ON tbRoom_Transfer_Communication (IDNum);
