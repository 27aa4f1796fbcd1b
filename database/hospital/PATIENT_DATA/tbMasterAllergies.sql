-- One row a person, shared by all admissions and programs
CREATE TABLE tbMasterAllergies (
    HospNum varchar(10) NOT NULL PRIMARY KEY,
    AllergyID1 varchar(6) NULL,
    AllergyID2 varchar(6) NULL,
    AllergyID3 varchar(6) NULL,
    AllergyID4 varchar(6) NULL,
    AllergyID5 varchar(6) NULL,
    AllergyID6 varchar(6) NULL,
    AllergyID7 varchar(6) NULL,
    AllergyID8 varchar(6) NULL,
    AllergyID9 varchar(6) NULL,
    AllergyID10 varchar(6) NULL,
    AllergyID11 varchar(6) NULL,
    AllergyID12 varchar(6) NULL,
    Others varchar(500) NULL
);
