-- What the trial hospital's laboratory measures for an examination: the usual result, and one that endangers the patient
CREATE TABLE LabValue (
    ItemID varchar(10) NOT NULL,
    LineNum int NOT NULL,
    SectionName varchar(40) NOT NULL,
    Exam varchar(60) NOT NULL,
    Unit varchar(20) NOT NULL,
    NormalValue varchar(40) NOT NULL,
    PanicValue varchar(40) NULL,
    Result varchar(40) NOT NULL,
    PanicResult varchar(40) NULL,
    PRIMARY KEY (ItemID, LineNum)
);
