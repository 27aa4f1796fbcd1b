-- Who has deleted a glucose result, and why
CREATE TABLE tbGlucoseResultLog (
    IDNo varchar(10) NOT NULL,
    RefNo varchar(20) NOT NULL,
    Result varchar(40) NULL,
    UserID varchar(10) NULL,
    Reason varchar(500) NULL,
    DeleteDate datetime NOT NULL
);
