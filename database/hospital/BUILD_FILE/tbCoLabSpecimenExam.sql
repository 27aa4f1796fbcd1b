-- What an examination can be done on; the nurse chooses where there are several
CREATE TABLE tbCoLabSpecimenExam (
    LabExamID varchar(10) NOT NULL,
    SpecimenID varchar(4) NOT NULL,
    PRIMARY KEY (LabExamID, SpecimenID)
);
