-- An admission's discharge order. RecordStatus is "S" saved, "F" sent to billing, "P" printed there, "R" revoked.
-- TransDate and UserID are those of the save, the sending or the revoking; a doctor's later change leaves them.
CREATE TABLE tbNurseDischargeNotice (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    IDNum varchar(10) NOT NULL,
    RecordStatus varchar(1) NULL,
    TransDate datetime NULL,
    UserID varchar(10) NULL,
    PrintDate datetime NULL,
    FinalDiagnosis varchar(1000) NULL,
    MedicalFees varchar(1000) NULL,
    Remarks varchar(1000) NULL,
    WithOperation varchar(1) NULL,
    OperationDate datetime NULL,
    Operation varchar(500) NULL,
    CovidOnly varchar(1) NULL,
    RevokeReason varchar(500) NULL
);
CREATE INDEX ixIDNum ON tbNurseDischargeNotice (IDNum);
