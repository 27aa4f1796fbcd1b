-- Billed patients whose claim slip is ready
CREATE PROCEDURE sp_Nurse_Get_Patient_ClaimSlip
    @StationID varchar(6)
AS
SELECT p.IDNum, p.HospNum, p.RoomID
FROM PATIENT_DATA..tbPatient p
INNER JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
WHERE r.StationID = @StationID AND p.DcrDate IS NULL AND p.BillingDate IS NOT NULL;
