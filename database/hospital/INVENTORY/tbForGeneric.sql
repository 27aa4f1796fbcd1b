CREATE TABLE tbForGeneric (
    GenericID varchar(10) NOT NULL PRIMARY KEY,
    GenericName varchar(80) NOT NULL,
    ClassificationID varchar(10) NULL,
    isAntimicrobial bit NULL
);
