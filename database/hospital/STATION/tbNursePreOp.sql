-- The pre-operative checklist of an admission. From YesNo on the columns are lists, each element behind ":;".
CREATE TABLE tbNursePreOp (
    IDNum varchar(10) NOT NULL PRIMARY KEY,
    Surgeon varchar(max) NULL,
    Anesthesiologist varchar(max) NULL,
    TimeSched varchar(max) NULL,
    DateSched varchar(max) NULL,
    Operation varchar(max) NULL,
    Spiritual varchar(max) NULL,
    ByWhom varchar(max) NULL,
    YesNo varchar(max) NULL,
    Remarks varchar(max) NULL,
    Medicine varchar(max) NULL,
    Dose varchar(max) NULL,
    Time varchar(max) NULL,
    Signs varchar(max) NULL,
    UserID varchar(10) NULL,
    Transdate datetime NULL
);
