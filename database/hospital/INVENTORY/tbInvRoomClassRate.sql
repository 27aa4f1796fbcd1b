-- By how many percent medicines and supplies are dearer in a room of this class
CREATE TABLE tbInvRoomClassRate (
    RoomClassID varchar(2) NOT NULL PRIMARY KEY,
    MarkUp money NOT NULL
);
