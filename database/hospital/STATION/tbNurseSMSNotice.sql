-- The text messages that tell a doctor of a discharge order
CREATE TABLE tbNurseSMSNotice (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    IDNum varchar(10) NOT NULL,
    DoctorName varchar(130) NULL,
    Patient varchar(150) NULL,
    CellPhone varchar(20) NULL,
    UserID varchar(10) NULL,
    TransDate datetime NULL
);
