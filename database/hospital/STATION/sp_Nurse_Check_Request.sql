CREATE PROCEDURE sp_Nurse_Check_Request
    @RequestNum varchar(12)
AS
SELECT RecordStatus, StationID, RevokeBy, RevokeDate, ProcessBy, ProcessDate
FROM STATION..tbNurseCommunicationFile
WHERE RequestNum = CONVERT(int, @RequestNum);
