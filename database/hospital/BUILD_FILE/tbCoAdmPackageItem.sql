-- Amount is that of the whole quantity. Module 14 is the nursing stations.
CREATE TABLE tbCoAdmPackageItem (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    PackageID varchar(6) NOT NULL,
    Module int NOT NULL,
    RevenueID varchar(2) NOT NULL,
    ItemID varchar(10) NOT NULL,
    Description varchar(120) NULL,
    Quantity money NULL,
    Amount money NULL,
    DosageID varchar(10) NULL
);
