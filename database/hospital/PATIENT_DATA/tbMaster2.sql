CREATE TABLE tbMaster2 (
    HospNum varchar(10) NOT NULL PRIMARY KEY,
    Philhealth varchar(20) NULL
);
