-- One medicine or supply as a location keeps it, active or not
-- Arguments: the item, the location, and the admission whose room class raises the in-patient price, or an empty text
-- Returns: DrugCode, DrugName, Description, GenericName, ClassificationCode, Classification, Inactive, StockOnHand,
--     SellingPriceIn, SellingPriceOut, AverageCost; no row where the location does not keep the item
-- To be fitted: tbInvent, tbInvClassification, tbInvRoomClassRate and their columns (MarkUp is a percentage);
--     tbInvMaster (ItemName, Description, Inactive), tbPatient (RoomID), tbCoRoom (RoomClassID)
CREATE PROCEDURE Quorvin_SearchDrug
    @ItemID varchar(50),
    @LocationID varchar(4),
    @IDNum varchar(10)
AS
SET NOCOUNT ON;
DECLARE @markUp money;
IF @IDNum <> ''    -- a hospital without such a rate may lack its table
    SET @markUp = (
        SELECT m.MarkUp
        FROM PATIENT_DATA..tbPatient p
        INNER JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
        INNER JOIN INVENTORY..tbInvRoomClassRate m ON m.RoomClassID = r.RoomClassID
        WHERE p.IDNum = @IDNum
    );
SELECT
    i.ItemID AS DrugCode, i.ItemName AS DrugName, i.Description, g.GenericName, i.ItemClassificationID AS ClassificationCode,
    c.Classification, i.Inactive, s.OnHand AS StockOnHand,
    ISNULL(ROUND(s.SellingPriceIn * (100 + @markUp) / 100, 2), s.SellingPriceIn) AS SellingPriceIn, s.SellingPriceOut, s.AverageCost
FROM INVENTORY..tbInvMaster i
INNER JOIN INVENTORY..tbInvent s ON s.ItemID = i.ItemID AND s.LocationID = @LocationID
LEFT JOIN INVENTORY..tbForGeneric g ON g.GenericID = i.GenericID
LEFT JOIN INVENTORY..tbInvClassification c ON c.ClassificationID = i.ItemClassificationID
WHERE i.ItemID = @ItemID;
