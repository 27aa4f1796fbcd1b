-- The emergency visit that an admission came from
CREATE TABLE tbER_Admitting_Communication (
    IDNum varchar(10) NOT NULL PRIMARY KEY,
    OPDIDNum varchar(10) NULL,
    RecordStatus varchar(1) NULL
);
