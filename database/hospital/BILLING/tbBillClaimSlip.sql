-- The slips with which a family claims the bill; status is "P" once the station has printed one
CREATE TABLE tbBillClaimSlip (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    IDNum varchar(10) NOT NULL,
    NurseID varchar(10) NULL,
    status varchar(1) NULL
);
CREATE INDEX ixIDNum ON tbBillClaimSlip (IDNum);
