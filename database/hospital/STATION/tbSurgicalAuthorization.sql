-- The consent to an operation, one for an admission
CREATE TABLE tbSurgicalAuthorization (
    IDNum varchar(10) NOT NULL,
    Surgeon varchar(max) NULL,
    Operation varchar(max) NULL,
    Exception varchar(max) NULL,
    Witness varchar(max) NULL,
    DateSigned varchar(40) NULL,
    Reason varchar(max) NULL,
    Representative varchar(max) NULL,
    Relation varchar(max) NULL,
    UserID varchar(10) NULL,
    Transdate datetime NULL,
    HostName varchar(60) NULL
);
CREATE INDEX ixIDNum ON tbSurgicalAuthorization (IDNum);
