-- One generic
-- Arguments: its code
-- Returns: GenericName, ClassificationName; no row for another code
-- To be fitted: tbInvClassification and its columns; ClassificationID of tbForGeneric
CREATE PROCEDURE Quorvin_SearchGeneric
    @GenericID varchar(50)
AS
SELECT g.GenericName, c.Classification AS ClassificationName
FROM INVENTORY..tbForGeneric g
LEFT JOIN INVENTORY..tbInvClassification c ON c.ClassificationID = g.ClassificationID
WHERE g.GenericID = @GenericID;
