-- The doctor who ordered one request: DoctorID, DoctorName
CREATE PROCEDURE Quorvin_GetRequestingDoctor
    @IDNum varchar(10),
    @RequestNum varchar(20)
AS
SELECT DoctorID, DoctorName
FROM STATION..tbNurseCommunicationFile
WHERE IDNum = @IDNum AND RequestNum = @RequestNum;
