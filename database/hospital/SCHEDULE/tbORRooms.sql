CREATE TABLE tbORRooms (
    RoomID int NOT NULL PRIMARY KEY,
    RoomName varchar(40) NOT NULL
);
