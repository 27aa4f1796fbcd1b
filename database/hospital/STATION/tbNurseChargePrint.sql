-- The medicines and supplies of the last slip that any station posted from the older receivable window
CREATE TABLE tbNurseChargePrint (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    RevenueID varchar(2) NULL,
    ItemID varchar(10) NULL,
    Description varchar(200) NULL,
    Quantity money NULL,
    Amount money NULL
);
