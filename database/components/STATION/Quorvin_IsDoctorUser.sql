-- Whether an employee is a doctor
-- Arguments: employee ID
-- Returns: 1 or 0
-- To be fitted: tbPasswordMain (DoctorID)
CREATE FUNCTION Quorvin_IsDoctorUser (@UserID varchar(10))
RETURNS int
AS
BEGIN
    RETURN CASE WHEN EXISTS (SELECT 1 FROM PASSWORD..tbPasswordMain WHERE EmployeeID = @UserID AND ISNULL(DoctorID, '') <> '') THEN 1 ELSE 0 END;
END;
