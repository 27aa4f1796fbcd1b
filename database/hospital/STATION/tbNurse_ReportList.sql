
CREATE TABLE tbNurse_ReportList (
    ReportType int NULL,
    ReportName varchar(80) NULL,
    RecordStatus int NULL
);
