-- Where an admission pays in cash, among the departments that have no column of their own for it
CREATE TABLE tbCashBasisDepartments (
    IDNum varchar(10) NOT NULL,
    RevenueID varchar(2) NOT NULL,
    PRIMARY KEY (IDNum, RevenueID)
);
