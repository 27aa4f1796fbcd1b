-- The insurer's diagnoses. Status "1" is active; a description may hold several wordings, parted by ";".
CREATE TABLE tbMed_MedicalCaseRates (
    ICDCode varchar(10) NOT NULL,
    Description varchar(500) NULL,
    PackageID varchar(10) NULL,
    Status varchar(1) NULL
);
CREATE INDEX ixICDCode ON tbMed_MedicalCaseRates (ICDCode);
