-- Medicines and supplies
CREATE TABLE tbInvMaster (
    ItemID varchar(10) NOT NULL PRIMARY KEY,
    ItemName varchar(120) NOT NULL,
    GenericID varchar(10) NULL,
    ItemClassificationID varchar(10) NULL
);
