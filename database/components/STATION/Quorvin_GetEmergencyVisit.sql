-- The emergency visit that an admission came from
-- Arguments: admission number
-- Returns: OPDNo; no row without such a visit
-- To be fitted: tbER_Admitting_Communication (IDNum, the admission's number)
CREATE PROCEDURE Quorvin_GetEmergencyVisit
    @IDNum varchar(10)
AS
SELECT OPDIDNum AS OPDNo
FROM PATIENT_DATA..tbER_Admitting_Communication
WHERE IDNum = @IDNum AND RecordStatus = 'S';
