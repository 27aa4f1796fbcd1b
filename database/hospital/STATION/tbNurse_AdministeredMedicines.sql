-- Each dose that was given, counted against the line of tbNursePatientMedicines with that RequestNum.
-- TransRequestNum may name another line of the drug, and counts nowhere.
CREATE TABLE tbNurse_AdministeredMedicines (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    IDNum varchar(10) NOT NULL,
    ItemID varchar(10) NOT NULL,
    RequestNum int NOT NULL,
    Quantity float NOT NULL,
    AdministeredDate datetime NULL,
    AdministeredBy varchar(10) NULL,
    EnteredDate datetime NULL,
    EnteredBy varchar(10) NULL,
    TransRequestNum int NULL,
    Remarks varchar(200) NULL
);
CREATE INDEX ixIDNum ON tbNurse_AdministeredMedicines (IDNum);
