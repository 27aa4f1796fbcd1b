-- The results of physical therapy, nuclear medicine, the pulmonary laboratory and neurology. FormType "A" is a blood
-- gas in the one and an EEG in the other.
CREATE TABLE tbReading (
    RevenueID varchar(2) NOT NULL,
    RequestNum int NOT NULL,
    FileNum varchar(12) NULL,
    FormType varchar(1) NULL,
    Interpretation varchar(max) NULL,
    InitialEvaluation varchar(2000) NULL,
    Endorsement varchar(2000) NULL,
    PRIMARY KEY (RevenueID, RequestNum)
);
