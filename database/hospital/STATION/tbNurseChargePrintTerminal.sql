-- The lines of the slip that a station printed last for an admission
CREATE TABLE tbNurseChargePrintTerminal (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    StationID varchar(6) NOT NULL,
    IDNum varchar(10) NOT NULL,
    RevenueID varchar(2) NULL,
    ItemID varchar(10) NULL,
    Description varchar(200) NULL,
    Quantity money NULL,
    Amount money NULL
);
