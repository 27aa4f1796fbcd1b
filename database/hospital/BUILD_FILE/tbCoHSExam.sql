CREATE TABLE tbCoHSExam (
    HSExamID varchar(10) NOT NULL PRIMARY KEY,
    HSExam varchar(120) NOT NULL,
    Status varchar(1) NULL,
    FixRate varchar(1) NULL,
    RateA money NULL,
    RateB money NULL,
    RateC money NULL,
    RateD money NULL,
    RateE money NULL,
    RateF money NULL,
    RateG money NULL,
    RateH money NULL,
    RateI money NULL
);
