-- Patients whose account is closed and who are still in their room
CREATE PROCEDURE sp_Nurse_Get_Patient_ForDischarge
    @StationID varchar(6)
AS
EXEC STATION..Quorvin_GetPatientsToDischarge @StationID, 0;
