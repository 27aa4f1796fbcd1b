-- The examinations that make up a profile, which is an examination of the catalogue itself
CREATE TABLE tbCoLabProfile (
    ProfileID varchar(10) NOT NULL,
    LabExamID varchar(10) NOT NULL,
    PRIMARY KEY (ProfileID, LabExamID)
);
