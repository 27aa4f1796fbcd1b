-- Ends the alert of a panic value: somebody has its result on paper
CREATE PROCEDURE Quorvin_SavePanicPrint
    @Reference varchar(12),
    @RequestNum varchar(12),
    @UserID varchar(10),
    @StationID varchar(6)
AS
UPDATE LABORATORY..tbLabLogBook
SET PanicPrintDate = GETDATE(), PanicPrintedBy = @UserID, PanicPrintedAt = @StationID
WHERE Reference = @Reference AND (@RequestNum = '' OR CONVERT(varchar(12), RequestNum) = @RequestNum);
