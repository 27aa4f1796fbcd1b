-- What the doctors order in words, and the station's answer to it
CREATE TABLE DOC_ORDERS (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    IDNum varchar(10) NOT NULL,
    DoctorID varchar(20) NOT NULL,
    OrderDate datetime NOT NULL,
    DocOrder varchar(4000) NOT NULL,
    NurseNote varchar(4000) NULL,
    NurseID varchar(10) NULL
);
CREATE INDEX ixIDNum ON DOC_ORDERS (IDNum);
