-- A doctor's medication orders as the nurse copied them for the pharmacy. Status is "PENDING", "REVOKED", or "OR" and
-- the pharmacy's number.
CREATE TABLE tbNurseTranscription (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    AssessNum varchar(20) NULL,
    HospNum varchar(10) NULL,
    IDNum varchar(10) NOT NULL,
    RoomID varchar(10) NULL,
    ItemID varchar(10) NOT NULL,
    Description varchar(120) NULL,
    Quantity money NULL,
    Amount money NULL,
    Dosage varchar(40) NULL,
    Remarks varchar(500) NULL,
    DoctorID varchar(20) NULL,
    StationID varchar(6) NULL,
    Stat varchar(1) NULL,
    ByGeneric varchar(1) NULL,
    Status varchar(20) NOT NULL,
    RequestDate datetime NULL,
    RequestBy varchar(10) NULL
);
CREATE INDEX ixIDNum ON tbNurseTranscription (IDNum);
