-- The insurer's procedures. Status "1" is active.
CREATE TABLE tbMed_Procedures (
    RVSCode varchar(10) NOT NULL,
    Description varchar(500) NULL,
    PackageID varchar(10) NULL,
    Status varchar(1) NULL
);
CREATE INDEX ixRVSCode ON tbMed_Procedures (RVSCode);
