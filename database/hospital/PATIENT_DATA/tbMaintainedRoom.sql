-- Rooms that are kept for a patient who is elsewhere for the time being
CREATE TABLE tbMaintainedRoom (
    RoomID varchar(10) PRIMARY KEY,
    IDNum varchar(10) NOT NULL
);
