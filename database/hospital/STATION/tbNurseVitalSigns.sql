-- One row a reading; ProcItemID and Protocol say how often the patient is to be monitored
CREATE TABLE tbNurseVitalSigns (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    IDNUM varchar(10) NOT NULL,
    TRANSDATE datetime NULL,
    BP varchar(10) NULL,
    TEMPERATURE varchar(10) NULL,
    PULSERATE varchar(10) NULL,
    RESPRATE varchar(10) NULL,
    O2Sat varchar(10) NULL,
    NInitial varchar(10) NULL,
    Protocol varchar(40) NULL,
    ProcItemID varchar(4) NULL,
    Remarks varchar(200) NULL,
    Remarks2 varchar(200) NULL,
    ScheduleTime varchar(30) NULL,
    Status varchar(10) NULL
);
CREATE INDEX ixIDNUM ON tbNurseVitalSigns (IDNUM, TRANSDATE);
