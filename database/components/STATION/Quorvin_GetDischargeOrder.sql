-- An admission's discharge order, but for its codes and fee lists
-- Arguments: admission number, user ID
-- Returns: one row, also without an order: RecordStatus, TransDate, UserName, MayChange, FinalDiagnosis, MedicalFees, Remarks,
-- WithOperation ("1", "0" or empty), OperationDate, Operation, CovidOnly (the same)
-- To be fitted: tbNurseDischargeNotice (TransNum, TransDate, UserID, MedicalFees, Remarks, WithOperation, OperationDate,
--   Operation, CovidOnly), and that it marks an order that is only saved with "S", and a revoked one with "R"
CREATE PROCEDURE Quorvin_GetDischargeOrder
    @IDNum varchar(10),
    @UserID varchar(10)
AS
SELECT TOP 1
    n.RecordStatus, n.TransDate, ISNULL(u.LastName + ', ' + u.FirstName, n.UserID) AS UserName,
    STATION.dbo.Quorvin_MayChangeDischargeOrder(@IDNum, @UserID) AS MayChange,
    COALESCE(h.FinalDiagnosis, n.FinalDiagnosis) AS FinalDiagnosis, n.MedicalFees, n.Remarks, n.WithOperation, n.OperationDate, n.Operation, n.CovidOnly
FROM PATIENT_DATA..tbPatient p
LEFT JOIN PATIENT_DATA..tbPatientHistory h ON h.IDNum = p.IDNum
LEFT JOIN STATION..tbNurseDischargeNotice n ON n.IDNum = p.IDNum
LEFT JOIN PASSWORD..tbPasswordMain u ON u.EmployeeID = n.UserID
WHERE p.IDNum = @IDNum
ORDER BY n.TransDate DESC, n.TransNum DESC;
