-- Medicines and supplies. IsPNF marks what stands in the national formulary.
CREATE TABLE tbInvMaster (
    ItemID varchar(10) NOT NULL PRIMARY KEY,
    ItemName varchar(120) NOT NULL,
    Description varchar(60) NULL,
    GenericID varchar(10) NULL,
    ItemClassificationID varchar(10) NULL,
    Inactive bit NULL,
    IsPNF bit NULL,
    HighAlert bit NULL,
    Refrigerated bit NULL
);
