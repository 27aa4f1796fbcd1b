-- The examinations on the request form that each user printed last
CREATE TABLE tbLabRequestForm (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    UserID varchar(10) NOT NULL,
    Source varchar(2) NULL,
    ExamID varchar(10) NOT NULL,
    SpecimenID varchar(40) NULL,
    SectionID varchar(4) NULL,
    Nurse varchar(80) NULL,
    Priority varchar(10) NULL,
    AccountNum varchar(10) NULL,
    RequestNum varchar(12) NULL,
    DoctorID varchar(20) NULL,
    RequestDate datetime NULL
);
CREATE INDEX ixUserID ON tbLabRequestForm (UserID);
