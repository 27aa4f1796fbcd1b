CREATE TABLE tbCoCompany (
    AccountNum varchar(10) NOT NULL PRIMARY KEY,
    Company varchar(80) NOT NULL,
    Class varchar(1) NULL
);
