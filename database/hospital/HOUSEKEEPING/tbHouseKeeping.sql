-- How clean a room is: an empty status waits for cleaning, 0 is closed, 1 cleaned, 2 defective
CREATE TABLE tbHouseKeeping (
    RoomID varchar(10) NOT NULL PRIMARY KEY,
    Status varchar(1) NULL,
    DateModi datetime NULL,
    UpdateBy varchar(10) NULL
);
