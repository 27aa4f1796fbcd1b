-- Opens a tank; the caller adds its slip and price
CREATE PROCEDURE sp_OpenCloseTank
    @StationID varchar(6),
    @HospNum varchar(10),
    @IDNum varchar(10),
    @ItemID varchar(10),
    @TransDate varchar(30),
    @UserID varchar(10),
    @Mode varchar(1)
AS
INSERT INTO STATION..tbOpenCloseTank (StationID, HospNum, IDNum, ItemID, Status, OpeningTime, OpenBy)
VALUES (@StationID, @HospNum, @IDNum, @ItemID, 1, @TransDate, @UserID);
