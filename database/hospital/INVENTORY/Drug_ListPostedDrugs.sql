CREATE PROCEDURE Drug_ListPostedDrugs
    @IDNum varchar(10),
    @Mode int = 5,
    @ItemID varchar(10) = '',
    @Reference varchar(20) = '',
    @LocationID varchar(4) = NULL
AS
EXEC INVENTORY..Drug_ListPosted 0, @IDNum, @Mode, @ItemID, @Reference, @LocationID;
