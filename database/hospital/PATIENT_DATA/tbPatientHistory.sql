CREATE TABLE tbPatientHistory (
    IDNum varchar(10) NOT NULL PRIMARY KEY,
    ADMDiagnosis varchar(500) NULL,
    ChiefComplaint varchar(500) NULL,
    AdmittingImpression varchar(500) NULL,
    FinalDiagnosis varchar(1000) NULL,
    BriefHistory varchar(4000) NULL,
    PhysicalExamination varchar(4000) NULL,
    Precautions varchar(1000) NULL,
    Height varchar(10) NULL,
    Weight varchar(10) NULL
);
