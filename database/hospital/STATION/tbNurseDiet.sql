-- Every diet that a station has ordered from the kitchen; the present one also stands in tbPatient2
CREATE TABLE tbNurseDiet (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    HospNum varchar(10) NULL,
    IDNum varchar(10) NOT NULL,
    DietID varchar(6) NOT NULL,
    TransDate datetime NULL,
    Remarks varchar(200) NULL,
    PostedBy varchar(120) NULL,
    ExtraMeal varchar(1) NULL,
    Counseling varchar(1) NULL
);
CREATE INDEX ixIDNum ON tbNurseDiet (IDNum);
