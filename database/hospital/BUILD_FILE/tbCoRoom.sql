CREATE TABLE tbCoRoom (
    RoomID varchar(10) NOT NULL PRIMARY KEY,
    StationID varchar(6) NOT NULL,
    RoomClassID varchar(2) NULL,
    Accomodation varchar(30) NULL,
    RoomRate money NULL,
    Capacity int NULL,
    Amenities varchar(80) NULL,
    RoomStatusID varchar(4) NULL
);
CREATE INDEX ixStation ON tbCoRoom (StationID);
