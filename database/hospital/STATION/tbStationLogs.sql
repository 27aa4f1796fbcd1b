CREATE TABLE tbStationLogs (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    Idnum varchar(10) NULL,
    Transdate datetime NULL,
    Remarks varchar(max) NULL,
    UserID varchar(10) NULL,
    Hostname varchar(60) NULL,
    StationID varchar(6) NULL
);
CREATE INDEX ixStation ON tbStationLogs (StationID, Transdate);
