-- Medicines that the pharmacy sends dose by dose. RecordStatus is blank while they go on, "R" when the station stopped them.
CREATE TABLE tbNurseUnitDose (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    IDNum varchar(10) NOT NULL,
    ItemID varchar(10) NOT NULL,
    Medicine varchar(120) NOT NULL,
    Dosage varchar(40) NULL,
    Quantity money NULL,
    StartDate datetime NULL,
    RecordStatus varchar(1) NULL,
    UpdateDate datetime NULL,
    UpdateBy varchar(10) NULL
);
CREATE INDEX ixIDNum ON tbNurseUnitDose (IDNum);
