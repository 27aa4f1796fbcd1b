-- The examinations that have a result, one row a request. Measured values are in tbLabResult; an examination that
-- is described in words, such as a biopsy, has its report here.
CREATE TABLE tbLabLogBook (
    RequestNum int NOT NULL PRIMARY KEY,
    HospNum varchar(10) NULL,
    IDNum varchar(10) NOT NULL,
    Reference varchar(20) NULL,
    LabExamID varchar(10) NOT NULL,
    LabExam varchar(120) NOT NULL,
    SectionName varchar(40) NULL,
    Report varchar(4000) NULL,
    ResultDate datetime NOT NULL,
    VerifiedBy varchar(10) NULL,
    PrintedByStation varchar(1) NULL,
    PanicPrintDate datetime NULL,
    PanicPrintedBy varchar(10) NULL,
    PanicPrintedAt varchar(6) NULL
);
CREATE INDEX ixIDNum ON tbLabLogBook (IDNum);
