CREATE TABLE tbNurseErrLog (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    ModuleName varchar(40) NULL,
    UserID varchar(10) NULL,
    Description varchar(500) NULL,
    Source varchar(100) NULL,
    Transdate datetime NULL
);
