-- The findings of a reading. Part is empty or null, or "NCV" or "EMG" for a line of those tables, which has three values.
CREATE TABLE tbReadingValue (
    RevenueID varchar(2) NOT NULL,
    RequestNum int NOT NULL,
    LineNum int NOT NULL,
    Part varchar(3) NULL,
    Label varchar(60) NOT NULL,
    Value varchar(200) NULL,
    Value2 varchar(60) NULL,
    Value3 varchar(60) NULL,
    NormalValue varchar(60) NULL,
    PRIMARY KEY (RevenueID, RequestNum, LineNum)
);
