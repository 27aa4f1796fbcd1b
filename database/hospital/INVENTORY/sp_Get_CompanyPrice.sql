-- No row for an item that has no price of its own for companies
CREATE PROCEDURE sp_Get_CompanyPrice
    @ItemID varchar(10),
    @LocationID varchar(4)
AS
SELECT CompanyPrice FROM INVENTORY..tbInvent WHERE ItemID = @ItemID AND LocationID = @LocationID AND CompanyPrice IS NOT NULL;
