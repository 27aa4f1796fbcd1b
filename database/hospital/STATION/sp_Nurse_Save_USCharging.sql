CREATE PROCEDURE sp_Nurse_Save_USCharging
    @IDNum varchar(10),
    @UserID varchar(10)
AS
EXEC STATION..sp_Nurse_ChargeRequests @IDNum, 'US', @UserID;
