-- Doses as amounts in a unit of measure. CurrentAmount is what there was before the dose, TransNo the dose's TransNum.
CREATE TABLE tbAdvMedicineQty (
    IDNum varchar(10) NOT NULL,
    DrugID varchar(10) NOT NULL,
    DrugName varchar(201) NULL,
    Unit varchar(20) NULL,
    PostedAmount varchar(12) NULL,
    CurrentAmount float NULL,
    AmountAdministered float NULL,
    NurseID varchar(10) NULL,
    Transdate datetime NULL,
    Hostname varchar(128) NULL,
    TransNo varchar(12) NULL
);
CREATE INDEX ixIDNum ON tbAdvMedicineQty (IDNum);
