-- The results of physical therapy, nuclear medicine, the pulmonary laboratory and neurology. FormType "A" is a blood
-- gas in the one and an EEG in the other.
CREATE TABLE tbReading (
    RequestNum int NOT NULL PRIMARY KEY,
    FileNum varchar(12) NULL,
    FormType varchar(1) NULL,
    Interpretation varchar(max) NULL,
    InitialEvaluation varchar(2000) NULL,
    Endorsement varchar(2000) NULL
);
