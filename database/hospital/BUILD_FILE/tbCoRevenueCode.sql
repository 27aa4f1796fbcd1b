CREATE TABLE tbCoRevenueCode (
    RevenueID varchar(2) NOT NULL PRIMARY KEY,
    ItemName varchar(60) NOT NULL,
    LocationID varchar(4) NULL,
    StockCardRevenueID varchar(2) NULL
);
