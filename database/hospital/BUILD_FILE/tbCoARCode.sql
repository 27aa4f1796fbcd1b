-- The receivable account of a department
CREATE TABLE tbCoARCode (
    RevenueID varchar(2) NOT NULL PRIMARY KEY,
    ARCode varchar(10) NOT NULL
);
