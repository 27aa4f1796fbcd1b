CREATE PROCEDURE CheckHAlertRefrigerated
    @ItemID varchar(10)
AS
SELECT HighAlert, Refrigerated FROM INVENTORY..tbInvMaster WHERE ItemID = @ItemID;
