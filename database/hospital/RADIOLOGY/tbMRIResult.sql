CREATE TABLE tbMRIResult (
    RequestNum int NOT NULL PRIMARY KEY,
    ItemCode varchar(10) NULL,
    Interpretation varchar(max) NULL
);
