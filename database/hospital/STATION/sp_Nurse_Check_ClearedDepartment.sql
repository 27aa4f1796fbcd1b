CREATE PROCEDURE sp_Nurse_Check_ClearedDepartment
    @IDNum varchar(10),
    @RevenueID varchar(2)
AS
SELECT ClearDate FROM STATION..tbClearedDepartments WHERE IDNum = @IDNum AND RevenueID = @RevenueID;
