CREATE PROCEDURE Nurse_GetHMORateByClass
    @RevenueID varchar(2),
    @ItemID varchar(10),
    @RoomClassID varchar(2)
AS
SELECT HMORate FROM BUILD_FILE..tbCoHMORate WHERE RevenueID = @RevenueID AND ItemID = @ItemID AND RoomClassID = @RoomClassID;
