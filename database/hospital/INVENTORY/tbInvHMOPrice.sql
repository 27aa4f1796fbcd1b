-- What an HMO pays for an item of a location
CREATE TABLE tbInvHMOPrice (
    LocationID varchar(4) NOT NULL,
    ItemID varchar(10) NOT NULL,
    HMOMarkUp money NULL,
    PRIMARY KEY (LocationID, ItemID)
);
