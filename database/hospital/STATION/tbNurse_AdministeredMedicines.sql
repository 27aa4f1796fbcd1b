-- Each dose that was given, counted against the line of tbNursePatientMedicines with that RequestNum
CREATE TABLE tbNurse_AdministeredMedicines (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    IDNum varchar(10) NOT NULL,
    ItemID varchar(10) NOT NULL,
    RequestNum int NOT NULL,
    Quantity float NOT NULL
);
CREATE INDEX ixIDNum ON tbNurse_AdministeredMedicines (IDNum);
