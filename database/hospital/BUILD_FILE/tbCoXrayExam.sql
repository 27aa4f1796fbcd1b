CREATE TABLE tbCoXrayExam (
    XrayExamID varchar(10) NOT NULL PRIMARY KEY,
    XrayExam varchar(120) NOT NULL,
    Status varchar(1) NULL,
    Common varchar(1) NULL,
    IsProcedure bit NULL,
    OpenQuantity bit NULL,
    MaxQty float NULL,
    RateA money NULL,
    RateB money NULL,
    RateC money NULL,
    RateD money NULL,
    RateE money NULL,
    RateF money NULL,
    RateG money NULL,
    RateH money NULL
);
