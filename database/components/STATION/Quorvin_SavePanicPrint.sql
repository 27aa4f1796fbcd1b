-- Ends the alert of a panic value: somebody has its result on paper
-- Arguments: charge slip, request number (empty for the whole slip), user ID, station ID
-- Returns: nothing
-- To be fitted: tbLabLogBook (Reference, PanicPrintDate, PanicPrintedBy, PanicPrintedAt); it must write what the hospital's
--   GetLBAbnormalResult looks at
CREATE PROCEDURE Quorvin_SavePanicPrint
    @Reference varchar(20),
    @RequestNum varchar(12),
    @UserID varchar(10),
    @StationID varchar(6)
AS
SET NOCOUNT ON;
UPDATE LABORATORY..tbLabLogBook
SET PanicPrintDate = GETDATE(), PanicPrintedBy = @UserID, PanicPrintedAt = @StationID
WHERE Reference = @Reference AND (@RequestNum = '' OR CONVERT(varchar(12), RequestNum) = @RequestNum);
