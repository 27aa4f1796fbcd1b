-- Color has red in its low byte
CREATE TABLE tbCoPrecautions (
    PrecautionID varchar(4) NOT NULL PRIMARY KEY,
    Precaution varchar(60) NOT NULL,
    Color int NULL,
    Status varchar(1) NULL
);
