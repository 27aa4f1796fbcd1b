CREATE PROCEDURE sp_ICU_SaveChargePrint
    @ItemID varchar(10),
    @Amount money,
    @Quantity money,
    @RevenueID varchar(2),
    @Description varchar(200)
AS
INSERT INTO STATION..tbNurseChargePrint (RevenueID, ItemID, Description, Quantity, Amount)
VALUES (@RevenueID, @ItemID, @Description, @Quantity, @Amount);
