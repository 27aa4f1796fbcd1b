CREATE TABLE tbCoDiet (
    DietID varchar(6) NOT NULL PRIMARY KEY,
    Diet varchar(60) NOT NULL,
    Remarks varchar(200) NULL
);
