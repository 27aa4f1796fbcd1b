-- Patients whose discharge order was sent: they go home with instructions
CREATE PROCEDURE sp_Nurse_Get_Patient_ForDischargeInstructions_MedicationSheet
    @StationID varchar(6)
AS
SELECT p.IDNum, p.HospNum, p.RoomID
FROM PATIENT_DATA..tbPatient p
INNER JOIN STATION..tbNurseDischargeNotice n ON n.IDNum = p.IDNum
INNER JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
WHERE r.StationID = @StationID AND p.DcrDate IS NULL;
