-- Who left against medical advice. Reason says why the patient cannot sign, ReasonHAMA why he leaves.
CREATE TABLE tbNurseHAMA (
    IDNum varchar(10) NOT NULL PRIMARY KEY,
    Reason varchar(1000) NULL,
    Relative varchar(50) NULL,
    Relation varchar(30) NULL,
    Witness varchar(50) NULL,
    [Date] varchar(30) NULL,
    [Time] varchar(20) NULL,
    Transdate datetime NULL,
    UserID varchar(10) NULL,
    Hostname varchar(128) NULL,
    ReasonHAMA varchar(1000) NULL
);
