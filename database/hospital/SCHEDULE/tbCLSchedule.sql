-- Schedules of the catheterisation laboratory; RecordStatus "C" when the department has confirmed one, "R" when it was revoked
CREATE TABLE tbCLSchedule (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    IDNum varchar(10) NOT NULL,
    ScheduleDate datetime NOT NULL,
    ProcedureName varchar(120) NOT NULL,
    DoctorID varchar(20) NULL,
    Remarks varchar(200) NULL,
    RecordStatus varchar(1) NULL,
    isAcknowledge bit NULL,
    acknowledgedBy varchar(10) NULL,
    StationID varchar(6) NULL,
    ProcedureCode varchar(10) NULL,
    RequestDate datetime NULL,
    RequestBy varchar(10) NULL,
    ConfirmDate datetime NULL,
    ConfirmBy varchar(10) NULL,
    RevokeDate datetime NULL,
    RevokeBy varchar(10) NULL,
    RevokeReason varchar(500) NULL
);
CREATE INDEX ixIDNum ON tbCLSchedule (IDNum);
