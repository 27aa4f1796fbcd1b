-- Where stock is kept. InventoryType is "C" where it is supplies.
CREATE TABLE tbInvLocation (
    LocationID varchar(4) NOT NULL PRIMARY KEY,
    Location varchar(60) NOT NULL,
    InventoryType varchar(1) NULL
);
