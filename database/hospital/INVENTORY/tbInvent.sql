-- What a location has of an item, and what it asks of in-patients, out-patients and companies
CREATE TABLE tbInvent (
    LocationID varchar(4) NOT NULL,
    ItemID varchar(10) NOT NULL,
    OnHand money NOT NULL,
    SellingPriceIn money NULL,
    SellingPriceOut money NULL,
    CompanyPrice money NULL,
    AverageCost money NULL,
    PRIMARY KEY (LocationID, ItemID)
);
