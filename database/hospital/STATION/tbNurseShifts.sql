-- A shift whose EndHour is not after its StartHour ends on the next day
CREATE TABLE tbNurseShifts (
    Shift varchar(20) NOT NULL PRIMARY KEY,
    Status varchar(1) NULL,
    StartHour int NULL,
    EndHour int NULL
);
