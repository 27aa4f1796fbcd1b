-- Deletes a glucose result and logs it
CREATE PROCEDURE DeleteGlucose_Result
    @IDNo varchar(10),
    @RefNo varchar(20),
    @UserID varchar(10),
    @Reason varchar(500)
AS
SET NOCOUNT ON;
INSERT INTO STATION..tbGlucoseResultLog (IDNo, RefNo, Result, UserID, Reason, DeleteDate)
SELECT IDNo, RefNo, Result, @UserID, @Reason, GETDATE() FROM STATION..tbGlucoseResult WHERE IDNo = @IDNo AND RefNo = @RefNo;
DELETE FROM STATION..tbGlucoseResult WHERE IDNo = @IDNo AND RefNo = @RefNo;
