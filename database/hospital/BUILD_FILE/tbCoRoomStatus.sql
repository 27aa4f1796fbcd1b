CREATE TABLE tbCoRoomStatus (
    StatusID varchar(4) NOT NULL PRIMARY KEY,
    Description varchar(40) NOT NULL
);
