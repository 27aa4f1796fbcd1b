-- The emergency visit that an admission came from. Its row stays locked until the caller's transaction ends, so that of
-- two stations only one charges the fee.
-- Arguments: admission number
-- Returns: OPDNo; no row without such a visit
-- To be fitted: tbER_Admitting_Communication (IDNum, the admission's number)
CREATE PROCEDURE Quorvin_LockEmergencyVisit
    @IDNum varchar(10)
AS
SELECT OPDIDNum AS OPDNo
FROM PATIENT_DATA..tbER_Admitting_Communication WITH (UPDLOCK)
WHERE IDNum = @IDNum AND RecordStatus = 'S';
