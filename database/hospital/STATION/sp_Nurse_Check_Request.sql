CREATE PROCEDURE sp_Nurse_Check_Request
    @RequestNum varchar(12)
AS
SELECT RecordStatus, StationID, RevokeBy, RevokeDate, ProcessBy, ProcessDate
FROM STATION..tbNurseCommunicationFile
WHERE RequestNum = CONVERT(int, @RequestNum)
UNION ALL
SELECT RECORDSTATUS, StationID, REVOKE_USERID, REVOKE_DATE, ProcessBy, ProcessDate
FROM STATION..TBNURSEHOMEMEDS
WHERE REQUESTNUM = CONVERT(int, @RequestNum);
