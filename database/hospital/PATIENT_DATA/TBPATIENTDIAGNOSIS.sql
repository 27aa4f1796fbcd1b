-- The final diagnoses of an admission; the first is the primary one ("Y")
CREATE TABLE TBPATIENTDIAGNOSIS (
    IDNum varchar(10) NOT NULL,
    DiagnosisID varchar(10) NOT NULL,
    OrderNumber int NULL,
    PrimaryDiagnosis varchar(1) NULL
);
CREATE INDEX ixIDNum ON TBPATIENTDIAGNOSIS (IDNum);
