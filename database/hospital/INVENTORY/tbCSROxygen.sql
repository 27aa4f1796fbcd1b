-- The pressure of a tank before and after each use
CREATE TABLE tbCSROxygen (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    ItemID varchar(10) NOT NULL,
    TankNum varchar(20) NOT NULL,
    TransDate datetime NOT NULL,
    InitialR money NULL,
    LastR money NULL,
    IDNum varchar(10) NULL,
    RefNum varchar(20) NULL,
    Quantity money NULL,
    Amount money NULL,
    UserID varchar(10) NULL,
    StationID varchar(6) NULL
);
