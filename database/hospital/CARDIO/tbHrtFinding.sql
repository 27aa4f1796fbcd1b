-- What was measured or seen in an examination
CREATE TABLE tbHrtFinding (
    RequestNum varchar(12) NOT NULL,
    LineNum int NOT NULL,
    Label varchar(60) NOT NULL,
    Value varchar(200) NULL,
    PRIMARY KEY (RequestNum, LineNum)
);
