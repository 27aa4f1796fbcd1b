CREATE TABLE tbNurseShifts (
    Shift varchar(20) NOT NULL PRIMARY KEY,
    Status varchar(1) NULL
);
