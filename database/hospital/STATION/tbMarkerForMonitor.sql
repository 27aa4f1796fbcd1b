-- Each admission's last reading, for the monitors that remind of the next one
CREATE TABLE tbMarkerForMonitor (
    IDNum varchar(10) NOT NULL PRIMARY KEY,
    TransDate datetime NULL,
    BP varchar(10) NULL,
    Temperature varchar(10) NULL,
    PulseRate varchar(10) NULL,
    RespRate varchar(10) NULL,
    UserID varchar(10) NULL,
    Protocol varchar(40) NULL,
    ProcItemID varchar(4) NULL,
    Status varchar(10) NULL
);
