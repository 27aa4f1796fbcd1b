CREATE PROCEDURE sp_Save_Supervisor_Transaction
    @IDNum varchar(10),
    @RevenueID varchar(2),
    @ItemID varchar(10),
    @SupervisorID varchar(10),
    @RefNum varchar(20),
    @Remarks varchar(100),
    @OldPrice money,
    @NewPrice money,
    @UserID varchar(10)
AS
INSERT INTO STATION..tbSupervisorTransaction (IDNum, RevenueID, ItemID, SupervisorID, RefNum, Remarks, OldPrice, NewPrice, UserID, TransDate)
VALUES (@IDNum, @RevenueID, @ItemID, @SupervisorID, @RefNum, @Remarks, @OldPrice, @NewPrice, @UserID, GETDATE());
