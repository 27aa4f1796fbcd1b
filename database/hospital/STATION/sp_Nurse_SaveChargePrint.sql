CREATE PROCEDURE sp_Nurse_SaveChargePrint
    @ItemID varchar(10),
    @Amount money,
    @Quantity money,
    @RevenueID varchar(2),
    @Description varchar(200),
    @StationID varchar(6),
    @IDNum varchar(10)
AS
INSERT INTO STATION..tbNurseChargePrintTerminal (StationID, IDNum, RevenueID, ItemID, Description, Quantity, Amount)
VALUES (@StationID, @IDNum, @RevenueID, @ItemID, @Description, @Quantity, @Amount);
