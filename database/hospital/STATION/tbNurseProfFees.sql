-- The fees of a discharge order. CaseType is "1" or "2" for a case rate's doctors; DoctorID "0" is a doctor by name only.
CREATE TABLE tbNurseProfFees (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    IDNum varchar(10) NOT NULL,
    CaseType varchar(1) NULL,
    DoctorID varchar(20) NULL,
    DoctorName varchar(130) NULL,
    Amount money NULL,
    RoleID varchar(4) NULL
);
CREATE INDEX ixIDNum ON tbNurseProfFees (IDNum);
