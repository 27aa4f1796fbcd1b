-- Patients whose account is closed and paid, and who are still in their room
CREATE PROCEDURE Nurse_LoadPaidPatients
    @StationID varchar(6)
AS
EXEC STATION..Quorvin_GetPatientsToDischarge @StationID, 1;
