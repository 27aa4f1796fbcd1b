-- The laboratory examinations of each user's last posting, for the laboratory's request form
CREATE TABLE tbNurse_StatRequest (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    UserID varchar(10) NOT NULL,
    ExamID varchar(10) NOT NULL,
    SpecimenID varchar(6) NULL,
    SectionID varchar(4) NULL,
    Stat varchar(1) NULL,
    StationID varchar(6) NULL,
    RequestDate datetime NULL
);
CREATE INDEX ixUserID ON tbNurse_StatRequest (UserID);
