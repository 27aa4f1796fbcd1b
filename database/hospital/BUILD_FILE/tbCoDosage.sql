-- Frequency is the number of doses in a day
CREATE TABLE tbCoDosage (
    DosageID varchar(10) NOT NULL PRIMARY KEY,
    Dosage varchar(60) NOT NULL,
    Frequency int NULL,
    Status varchar(1) NULL
);
