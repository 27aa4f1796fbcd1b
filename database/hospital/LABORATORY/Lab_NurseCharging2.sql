CREATE PROCEDURE Lab_NurseCharging2
    @IDNum varchar(10)
AS
EXEC STATION..sp_Nurse_ChargeRequests @IDNum, 'LB';
