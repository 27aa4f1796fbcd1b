CREATE PROCEDURE sp_Save_Oxygen_Monitoring
    @IDNum varchar(10),
    @RefNum varchar(20),
    @ItemID varchar(10),
    @InitialR money,
    @LastR money,
    @Quantity money,
    @Amount money,
    @TankNum varchar(20),
    @UserID varchar(10),
    @StationID varchar(6)
AS
INSERT INTO INVENTORY..tbCSROxygen (ItemID, TankNum, TransDate, InitialR, LastR, IDNum, RefNum, Quantity, Amount, UserID, StationID)
VALUES (@ItemID, @TankNum, GETDATE(), @InitialR, @LastR, @IDNum, @RefNum, @Quantity, @Amount, @UserID, @StationID);
