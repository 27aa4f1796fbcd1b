-- The doctor who ordered one laboratory request
-- Arguments: admission number, request number
-- Returns: DoctorID, DoctorName, in at most one row
-- To be fitted: tbNurseCommunicationFile (DoctorID, DoctorName)
CREATE PROCEDURE Quorvin_GetRequestingDoctor
    @IDNum varchar(10),
    @RequestNum varchar(20)
AS
SELECT DoctorID, DoctorName
FROM STATION..tbNurseCommunicationFile
WHERE IDNum = @IDNum AND RevenueID = 'LB' AND RequestNum = @RequestNum;
