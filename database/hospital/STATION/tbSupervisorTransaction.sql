-- Prices that a supervisor allowed
CREATE TABLE tbSupervisorTransaction (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    IDNum varchar(10) NOT NULL,
    RevenueID varchar(2) NULL,
    ItemID varchar(10) NULL,
    SupervisorID varchar(10) NULL,
    RefNum varchar(20) NULL,
    Remarks varchar(100) NULL,
    OldPrice money NULL,
    NewPrice money NULL,
    UserID varchar(10) NULL,
    TransDate datetime NULL
);
