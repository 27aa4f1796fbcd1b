-- The medicines that an admission has to be given, one row for each line of the stock card that issued one. Quantity is
-- what was issued less what came back. A line issued without a request has a RequestNum above 8,000,000.
CREATE TABLE tbNursePatientMedicines (
    SequenceNumber int NOT NULL PRIMARY KEY,
    RequestNum int NOT NULL,
    RefNum varchar(20) NULL,
    IDNum varchar(10) NOT NULL,
    ItemID varchar(10) NOT NULL,
    Description varchar(200) NULL,
    Dosage varchar(40) NULL,
    Quantity money NOT NULL,
    QtyFromPatient money NULL,
    OrderDate datetime NULL,
    UpdatedBy varchar(10) NULL
);
CREATE INDEX ixIDNum ON tbNursePatientMedicines (IDNum);
