CREATE PROCEDURE sp_Nurse_Get_RoomClassification
    @RoomID varchar(10)
AS
SELECT RoomClassID FROM BUILD_FILE..tbCoRoom WHERE RoomID = @RoomID;
