-- One doctor's fee of a discharge order
-- Arguments: admission number, case type, doctor ID, name, amount or null, role ID
-- Returns: nothing
-- To be fitted: tbNurseProfFees (IDNum, CaseType, DoctorID, DoctorName, Amount)
CREATE PROCEDURE Quorvin_AddProfessionalFee
    @IDNum varchar(10),
    @CaseType varchar(1),
    @DoctorID varchar(20),
    @DoctorName varchar(130),
    @Amount money,
    @RoleID varchar(4)
AS
SET NOCOUNT ON;
INSERT INTO STATION..tbNurseProfFees (IDNum, CaseType, DoctorID, DoctorName, Amount, RoleID)
VALUES (@IDNum, @CaseType, @DoctorID, @DoctorName, @Amount, @RoleID);
