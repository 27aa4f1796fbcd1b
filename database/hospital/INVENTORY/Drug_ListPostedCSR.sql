CREATE PROCEDURE Drug_ListPostedCSR
    @IDNum varchar(10),
    @Mode int = 5,
    @ItemID varchar(10) = '',
    @Reference varchar(20) = '',
    @LocationID varchar(4) = NULL
AS
EXEC INVENTORY..Drug_ListPosted 1, @IDNum, @Mode, @ItemID, @Reference, @LocationID;
