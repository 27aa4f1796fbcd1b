CREATE TABLE tbICDDiagMain (
    ICDCode varchar(10) NOT NULL PRIMARY KEY,
    Description varchar(200) NOT NULL
);
