-- Departments that have nothing more to charge to an admission
CREATE TABLE tbClearedDepartments (
    IDNum varchar(10) NOT NULL,
    RevenueID varchar(2) NOT NULL,
    ClearDate datetime NULL,
    PRIMARY KEY (IDNum, RevenueID)
);
