-- The reports that the stations are offered; ReportType says which one a name stands for, RecordStatus 1 that it is listed
CREATE TABLE tbNurse_ReportList (
    ReportType int NOT NULL PRIMARY KEY,
    ReportName varchar(80) NOT NULL,
    RecordStatus int NULL
);
