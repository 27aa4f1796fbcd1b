CREATE TABLE tbOutpatientHistory (
    IDNum varchar(10) NOT NULL PRIMARY KEY,
    ChiefComplaint varchar(500) NULL,
    Diagnosis1 varchar(500) NULL,
    Precautions varchar(1000) NULL,
    Height varchar(10) NULL,
    Weight varchar(10) NULL
);
