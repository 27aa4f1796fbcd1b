-- The wordings that the insurer accepts for a diagnosis, in their order
-- Arguments: ICD code
-- Returns: Description
-- To be fitted: TBPHICSUBDESC (ICDCode, Description)
CREATE PROCEDURE Quorvin_FindSubDescriptions
    @Code varchar(40)
AS
SELECT Description FROM STATION..TBPHICSUBDESC WHERE ICDCode = @Code ORDER BY [Order];
