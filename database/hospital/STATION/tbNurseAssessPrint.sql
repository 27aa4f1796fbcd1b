-- The lines of the assessment slips that were printed since the last one was saved
CREATE TABLE tbNurseAssessPrint (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    RefNum varchar(20) NOT NULL,
    RevenueID varchar(2) NULL,
    ItemID varchar(10) NULL,
    Description varchar(120) NULL,
    Quantity money NULL,
    Amount money NULL
);
