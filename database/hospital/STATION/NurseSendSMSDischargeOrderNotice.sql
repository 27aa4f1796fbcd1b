-- The trial hospital has no gateway: it keeps what it would send
CREATE PROCEDURE NurseSendSMSDischargeOrderNotice
    @DoctorName varchar(130),
    @Patient varchar(150),
    @IDNum varchar(10),
    @CellPhone varchar(20),
    @UserID varchar(10)
AS
SET NOCOUNT ON;
INSERT INTO STATION..tbNurseSMSNotice (IDNum, DoctorName, Patient, CellPhone, UserID, TransDate)
VALUES (@IDNum, @DoctorName, @Patient, @CellPhone, @UserID, GETDATE());
