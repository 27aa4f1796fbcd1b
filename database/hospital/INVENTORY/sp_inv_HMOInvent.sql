CREATE PROCEDURE sp_inv_HMOInvent
    @LocationID varchar(4),
    @ItemID varchar(10)
AS
SELECT HMOMarkUp FROM INVENTORY..tbInvHMOPrice WHERE LocationID = @LocationID AND ItemID = @ItemID;
