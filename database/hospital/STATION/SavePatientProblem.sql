-- Records a problem once for an admission
CREATE PROCEDURE SavePatientProblem
    @IDNum varchar(10),
    @HospNum varchar(10),
    @PPCode varchar(6),
    @UserID varchar(10)
AS
SET NOCOUNT ON;
IF NOT EXISTS (SELECT 1 FROM STATION..tbPatientProblem WHERE IDNum = @IDNum AND PPCode = @PPCode)
    INSERT INTO STATION..tbPatientProblem (IDNum, HospNum, PPCode, StartDate, UserID) VALUES (@IDNum, @HospNum, @PPCode, GETDATE(), @UserID);
