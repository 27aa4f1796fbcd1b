-- The readings of the women's center
CREATE TABLE tbobulresult (
    RequestNum int NOT NULL PRIMARY KEY,
    ItemCode varchar(10) NULL,
    Interpretation varchar(max) NULL
);
