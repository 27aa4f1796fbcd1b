-- What the trial hospital's departments measure
CREATE TABLE Finding (
    Findings varchar(4) NOT NULL,
    LineNum int NOT NULL,
    Part varchar(3) NOT NULL,
    Label varchar(60) NOT NULL,
    Value varchar(200) NOT NULL,
    Value2 varchar(60) NULL,
    Value3 varchar(60) NULL,
    NormalValue varchar(60) NULL,
    PRIMARY KEY (Findings, LineNum)
);
