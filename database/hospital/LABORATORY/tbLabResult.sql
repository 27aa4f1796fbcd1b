-- The measured values of a result. PanicValue says what would endanger the patient, isPanic that this value does.
CREATE TABLE tbLabResult (
    RequestNum int NOT NULL,
    LineNum int NOT NULL,
    Exam varchar(60) NOT NULL,
    Result varchar(40) NOT NULL,
    Unit varchar(20) NULL,
    NormalValue varchar(40) NULL,
    PanicValue varchar(40) NULL,
    isPanic bit NOT NULL,
    PRIMARY KEY (RequestNum, LineNum)
);
