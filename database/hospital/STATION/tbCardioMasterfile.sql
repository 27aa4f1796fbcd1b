-- Charges that the heart station counts as its own
CREATE TABLE tbCardioMasterfile (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    HospNum varchar(10) NULL,
    IDNum varchar(10) NOT NULL,
    ItemID varchar(10) NULL,
    Amount money NULL,
    TransDate datetime NULL,
    DoctorID varchar(20) NULL,
    UserID varchar(10) NULL,
    RefNum varchar(20) NULL,
    Quantity money NULL,
    PatientType varchar(1) NULL
);
