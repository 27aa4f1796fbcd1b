CREATE TABLE tbNurseNotes (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    IDNum varchar(10) NOT NULL,
    Transdate datetime NULL,
    Dayshift varchar(20) NULL,
    Notes varchar(max) NULL,
    UserID varchar(10) NULL,
    StationID varchar(6) NULL
);
CREATE INDEX ixIDNum ON tbNurseNotes (IDNum, Transdate);
