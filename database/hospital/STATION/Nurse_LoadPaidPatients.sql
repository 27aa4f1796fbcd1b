-- Billed patients who are still in their room
CREATE PROCEDURE Nurse_LoadPaidPatients
    @StationID varchar(6)
AS
SELECT p.IDNum, p.HospNum, p.RoomID, p.BillingDate
FROM PATIENT_DATA..tbPatient p
INNER JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
WHERE r.StationID = @StationID AND p.DcrDate IS NULL AND p.BillingDate IS NOT NULL;
