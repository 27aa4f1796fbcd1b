-- The wordings that the insurer accepts for a diagnosis
CREATE TABLE TBPHICSUBDESC (
    ICDCode varchar(10) NOT NULL,
    Description varchar(500) NOT NULL,
    [Order] int NULL
);
CREATE INDEX ixICDCode ON TBPHICSUBDESC (ICDCode);
