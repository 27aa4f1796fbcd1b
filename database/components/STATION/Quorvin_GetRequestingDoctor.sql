-- The doctor who ordered one request: DoctorID, DoctorName
-- Arguments: the request's number
-- Returns: at most one row, with the doctor's code and name under the column names below
-- To be fitted: the doctor's columns of tbNurseCommunicationFile
CREATE PROCEDURE Quorvin_GetRequestingDoctor
    @IDNum varchar(10),
    @RequestNum varchar(20)
AS
SELECT DoctorID, DoctorName
FROM STATION..tbNurseCommunicationFile
WHERE IDNum = @IDNum AND RequestNum = @RequestNum;
