CREATE TABLE tbCoNucExam (
    NucExamID varchar(10) NOT NULL PRIMARY KEY,
    NuclearExam varchar(120) NOT NULL,
    Status varchar(1) NULL,
    RateA money NULL,
    RateB money NULL,
    RateC money NULL,
    RateD money NULL,
    RateE money NULL,
    RateF money NULL,
    RateG money NULL,
    RateH money NULL
);
