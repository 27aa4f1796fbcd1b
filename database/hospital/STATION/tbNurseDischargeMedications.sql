-- The medicines to take at home. Frequency is the code of a dosage; TimeA, TimeB and TimeC are the columns A, P and N.
CREATE TABLE tbNurseDischargeMedications (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    IDNum varchar(10) NOT NULL,
    Drug varchar(200) NOT NULL,
    Dose varchar(20) NULL,
    Frequency varchar(50) NULL,
    Duration varchar(50) NULL,
    TimeA varchar(20) NULL,
    TimeB varchar(20) NULL,
    TimeC varchar(20) NULL,
    [Time] varchar(500) NULL,
    Quantity varchar(500) NULL,
    Route varchar(500) NULL,
    Remarks varchar(500) NULL,
    Transdate datetime NULL,
    UserID varchar(10) NULL
);
CREATE INDEX ixIDNum ON tbNurseDischargeMedications (IDNum);
