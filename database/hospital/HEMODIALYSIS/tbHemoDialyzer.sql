-- Status 1 is in use
CREATE TABLE tbHemoDialyzer (
    DialyzerID varchar(10) NOT NULL PRIMARY KEY,
    Description varchar(60) NULL,
    Status int NULL
);
