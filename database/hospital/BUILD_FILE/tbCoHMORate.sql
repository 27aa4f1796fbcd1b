-- What an HMO pays for an examination or a service in a room of this class
CREATE TABLE tbCoHMORate (
    RevenueID varchar(2) NOT NULL,
    ItemID varchar(10) NOT NULL,
    RoomClassID varchar(2) NOT NULL,
    HMORate money NULL,
    PRIMARY KEY (RevenueID, ItemID, RoomClassID)
);
