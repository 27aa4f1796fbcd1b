-- Finds a dose again whose save got no answer
-- Arguments: admission number, request number of the medicine, when it was given, the nurse's user ID
-- Returns: TransNum of each such dose
-- To be fitted: tbNurse_AdministeredMedicines (IDNum, RequestNum, AdministeredDate, AdministeredBy)
CREATE PROCEDURE Quorvin_FindDose
    @IDNum varchar(10),
    @RequestNum varchar(20),
    @Given datetime,
    @UserID varchar(10)
AS
SELECT TransNum
FROM STATION..tbNurse_AdministeredMedicines
WHERE
    IDNum = @IDNum AND RequestNum = @RequestNum AND AdministeredBy = @UserID
    -- also where the column keeps its moments to the minute, and so rounds them
    AND AdministeredDate BETWEEN DATEADD(second, -30, @Given) AND DATEADD(second, 30, @Given);
