-- The relative value scale: Node_Key is the procedure's code
CREATE TABLE tbMedRVS (
    Node_Key varchar(10) NOT NULL PRIMARY KEY,
    Description varchar(500) NULL,
    Unit int NULL
);
