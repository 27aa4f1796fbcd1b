-- Intake and output of one date and shift, as typed. Shift 0 to 2 are the shifts, 3 is the total of 24 hours.
CREATE TABLE tbNurseFluid (
    IDNum varchar(10) NOT NULL,
    DateEntered datetime NULL,
    Shift varchar(4) NULL,
    Oral varchar(max) NULL,
    Parenteral varchar(max) NULL,
    InputTotal varchar(max) NULL,
    Urine varchar(max) NULL,
    Drainage varchar(max) NULL,
    Others varchar(max) NULL,
    OutputTotal varchar(max) NULL,
    NurseID varchar(10) NULL,
    Transdate datetime NULL,
    Hostname varchar(60) NULL
);
CREATE INDEX ixIDNum ON tbNurseFluid (IDNum);
