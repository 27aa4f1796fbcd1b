CREATE PROCEDURE sp_Get_ARCodes
    @RevenueID varchar(2),
    @StationID varchar(6),
    @Kind varchar(1)
AS
SELECT ARCode FROM BUILD_FILE..tbCoARCode WHERE RevenueID = @RevenueID;
