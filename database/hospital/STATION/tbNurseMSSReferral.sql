-- Referrals to the medical social service. Status: "P" pending, "I" include to bill, "C" cash basis, "D" disapproved, "R" revoked.
CREATE TABLE tbNurseMSSReferral (
    ReferralNo int IDENTITY(1, 1) PRIMARY KEY,
    Idnum varchar(10) NOT NULL,
    HospNum varchar(10) NULL,
    Diagnosis varchar(1000) NULL,
    Tick1 varchar(1) NULL,
    Tick2 varchar(1) NULL,
    Tick3 varchar(1) NULL,
    Tick4 varchar(1) NULL,
    Tick5 varchar(1) NULL,
    Others varchar(500) NULL,
    UserID varchar(10) NULL,
    StationID varchar(6) NULL,
    ReferralDate datetime NULL,
    Status varchar(1) NULL,
    Remarks varchar(200) NULL,
    DateApproved datetime NULL,
    Re varchar(100) NULL,
    Category varchar(40) NULL,
    ScheduleDate datetime NULL,
    ApprovedBy varchar(10) NULL
);
CREATE INDEX ixIDNum ON tbNurseMSSReferral (Idnum);
