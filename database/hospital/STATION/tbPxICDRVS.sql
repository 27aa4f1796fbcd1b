-- The coded diagnoses and procedures of an admission. CaseType is "1" or "2" for the first and second case rate.
CREATE TABLE tbPxICDRVS (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    IDNum varchar(10) NOT NULL,
    CaseType varchar(1) NULL,
    RVS varchar(10) NULL,
    ICD varchar(10) NULL,
    ICDDescription varchar(1000) NULL,
    RVSDescription varchar(1000) NULL
);
CREATE INDEX ixIDNum ON tbPxICDRVS (IDNum);
