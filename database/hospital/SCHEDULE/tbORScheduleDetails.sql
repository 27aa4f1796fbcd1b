-- Schedules of the operating room; RecordStatus "C" when the department has confirmed one
CREATE TABLE tbORScheduleDetails (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    IDNum varchar(10) NOT NULL,
    ScheduleDate datetime NOT NULL,
    ProcedureName varchar(120) NOT NULL,
    DoctorID varchar(20) NULL,
    Remarks varchar(200) NULL,
    RecordStatus varchar(1) NULL,
    isAcknowledge bit NULL,
    acknowledgedBy varchar(10) NULL
);
CREATE INDEX ixIDNum ON tbORScheduleDetails (IDNum);
