-- The fees of a discharge order, as they were entered
-- Arguments: admission number
-- Returns: CaseType ("1", "2" or empty), DoctorID, DoctorName, Amount (null where none was entered), RoleID
-- To be fitted: tbNurseProfFees (TransNum, IDNum, CaseType, DoctorID, DoctorName, Amount)
CREATE PROCEDURE Quorvin_GetProfessionalFees
    @IDNum varchar(10)
AS
SELECT CaseType, DoctorID, DoctorName, Amount, RoleID FROM STATION..tbNurseProfFees WHERE IDNum = @IDNum ORDER BY TransNum;
