-- Items on their way back to the pharmacy; RecordStatus is empty until it has taken them
CREATE TABLE tbPharmaCommunication (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    IDNum varchar(10) NOT NULL,
    ChargeSlip varchar(20) NULL,
    ItemID varchar(10) NOT NULL,
    Quantity money NULL,
    RecordStatus varchar(1) NULL
);
CREATE INDEX ixIDNum ON tbPharmaCommunication (IDNum);
