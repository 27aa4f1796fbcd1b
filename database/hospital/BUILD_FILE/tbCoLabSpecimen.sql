CREATE TABLE tbCoLabSpecimen (
    SpecimenID varchar(4) NOT NULL PRIMARY KEY,
    Specimen varchar(40) NOT NULL
);
