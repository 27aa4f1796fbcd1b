-- The pre-anesthetic evaluation of an admission. From YesNo on the columns are lists, each element behind ":;".
CREATE TABLE tbNursePreAnesthetic (
    IDNum varchar(10) NOT NULL PRIMARY KEY,
    Surgeon varchar(max) NULL,
    Anesthesiologist varchar(max) NULL,
    TimeSched varchar(max) NULL,
    DateSched varchar(max) NULL,
    Operation varchar(max) NULL,
    PreOperative varchar(max) NULL,
    YesNo varchar(max) NULL,
    Remarks varchar(max) NULL,
    OtherBoxes varchar(max) NULL,
    UserID varchar(10) NULL,
    Transdate datetime NULL
);
