CREATE TABLE tbNurseSetup (
    Field varchar(60) NOT NULL PRIMARY KEY,
    value varchar(200) NULL,
    Description varchar(500) NULL,
    status varchar(1) NULL
);
