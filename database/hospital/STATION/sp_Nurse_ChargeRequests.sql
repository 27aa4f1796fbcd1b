-- Charges what was posted for a department, under one reference number. A request gets such a number only once.
CREATE PROCEDURE sp_Nurse_ChargeRequests
    @IDNum varchar(10),
    @RevenueID varchar(2),
    @UserID varchar(10) = ''
AS
SET NOCOUNT ON;
DECLARE @first int;
SELECT @first = MIN(RequestNum)
FROM STATION..PostedRequests
WHERE IDNum = @IDNum AND RevenueID = @RevenueID AND (@UserID = '' OR UserID = @UserID) AND ReferenceNum IS NULL;
IF @first IS NULL
    RETURN;

DECLARE @reference varchar(12) = @RevenueID + CONVERT(varchar(10), @first);
UPDATE STATION..tbNurseCommunicationFile
SET ReferenceNum = @reference
WHERE
    ReferenceNum IS NULL
    AND RequestNum IN (
        SELECT RequestNum FROM STATION..PostedRequests
        WHERE IDNum = @IDNum AND RevenueID = @RevenueID AND (@UserID = '' OR UserID = @UserID)
    );
EXEC BILLING..Bill_AppendRequests @reference;
