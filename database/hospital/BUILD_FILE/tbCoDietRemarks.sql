CREATE TABLE tbCoDietRemarks (
    Code varchar(6) NOT NULL PRIMARY KEY,
    Remarks varchar(100) NOT NULL,
    Status varchar(1) NULL
);
