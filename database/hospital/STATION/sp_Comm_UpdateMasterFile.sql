-- Notes that the station has printed a verified result
CREATE PROCEDURE sp_Comm_UpdateMasterFile
    @RequestNum varchar(12),
    @RevenueID varchar(2)
AS
INSERT INTO STATION..tbResultPrinted (RequestNum, PrintDate)
SELECT c.RequestNum, GETDATE()
FROM STATION..tbNurseCommunicationFile c
WHERE
    c.RequestNum = @RequestNum
    AND c.RevenueID = @RevenueID
    AND NOT EXISTS (SELECT 1 FROM STATION..tbResultPrinted p WHERE p.RequestNum = c.RequestNum);
