-- Every oxygen tank that was opened. Status is 1 while it is open; Amount is the price of an hour.
CREATE TABLE tbOpenCloseTank (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    StationID varchar(6) NULL,
    HospNum varchar(10) NULL,
    IDNum varchar(10) NOT NULL,
    ItemID varchar(10) NOT NULL,
    RefNum varchar(20) NULL,
    Quantity money NULL,
    Amount money NULL,
    Status int NOT NULL,
    OpeningTime datetime NOT NULL,
    OpenBy varchar(10) NULL,
    ClosingTime datetime NULL,
    CloseBy varchar(10) NULL
);
CREATE INDEX ixIDNum ON tbOpenCloseTank (IDNum);
