-- The active items of a location whose code or name begins with the key
-- Arguments: the location; 1 to search and sort by generic name too; 1 to list each generic before its items; the key
-- Returns: code and name first, then GenericName and OnHand, which a generic has not
-- To be fitted: tbInvent and its columns; ItemName, Description and Inactive of tbInvMaster
CREATE PROCEDURE Quorvin_FindDrugs
    @LocationID varchar(4),
    @ByGeneric bit,
    @WithGenerics bit,
    @Key varchar(120)
AS
DECLARE @pattern varchar(121) = @Key + '%';
-- Without joins, so that stock and generic are looked up only for the items that match
SELECT Code, Name, GenericName, CONVERT(float, OnHand) AS OnHand
FROM (
    SELECT
        i.ItemID AS Code, RTRIM(RTRIM(i.ItemName) + ' ' + ISNULL(i.Description, '')) AS Name,
        (SELECT GenericName FROM INVENTORY..tbForGeneric WHERE GenericID = i.GenericID) AS GenericName,
        (SELECT OnHand FROM INVENTORY..tbInvent WHERE LocationID = @LocationID AND ItemID = i.ItemID) AS OnHand, 1 AS IsItem
    FROM INVENTORY..tbInvMaster i
    WHERE
        (
            RTRIM(i.ItemName) + ' ' + ISNULL(i.Description, '') LIKE @pattern OR i.ItemID LIKE @pattern
            OR (@ByGeneric = 1 AND i.GenericID IN (SELECT GenericID FROM INVENTORY..tbForGeneric WHERE GenericName LIKE @pattern))
        )
        AND ISNULL(i.Inactive, 0) = 0
        AND EXISTS (SELECT 1 FROM INVENTORY..tbInvent WHERE LocationID = @LocationID AND ItemID = i.ItemID)
    UNION ALL
    SELECT GenericID, GenericName, GenericName, NULL, 0
    FROM INVENTORY..tbForGeneric
    WHERE @WithGenerics = 1 AND (GenericName LIKE @pattern OR GenericID LIKE @pattern)
) found
ORDER BY CASE WHEN @ByGeneric = 1 THEN ISNULL(GenericName, Name) ELSE Name END, IsItem, Name;
