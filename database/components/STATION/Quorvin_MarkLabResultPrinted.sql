-- Notes in the log book that a station has printed a result, for the hospitals that allow one print only
-- Arguments: request number
-- Returns: nothing
-- To be fitted: nothing
CREATE PROCEDURE Quorvin_MarkLabResultPrinted
    @RequestNum varchar(12)
AS
SET NOCOUNT ON;
UPDATE LABORATORY..tbLabLogBook SET PrintedByStation = 'Y' WHERE RequestNum = @RequestNum;
