-- One row a visit; its number ends in "B"
CREATE TABLE tbOutPatient (
    IDNum varchar(10) NOT NULL PRIMARY KEY,
    HospNum varchar(10) NOT NULL,
    AdmDate datetime NOT NULL,
    DcrDate datetime NULL,
    BillingDate datetime NULL,
    ERNum varchar(10) NULL,
    AccountNum varchar(10) NULL,
    DoctorID1 varchar(20) NULL,
    PrecautionID varchar(4) NULL
);
