-- The heart station's results. A package has no FormType; its examinations name it in PackageNum.
CREATE TABLE tbHrtLogBook (
    RequestNum varchar(12) NOT NULL PRIMARY KEY,
    PackageNum varchar(12) NULL,
    IDNum varchar(10) NOT NULL,
    ItemID varchar(10) NULL,
    Exam varchar(120) NULL,
    RequestDate datetime NULL,
    ResultDate datetime NULL,
    FormType varchar(1) NULL,
    TreadmillType int NULL,
    EchoClassification varchar(1) NULL,
    ReaderID varchar(20) NULL,
    Cardiologist varchar(130) NULL,
    Conclusion varchar(4000) NULL
);
CREATE INDEX ixIDNum ON tbHrtLogBook (IDNum);
