-- The fluid records of an admission with the nurse of each, in the order in which they were saved
-- Arguments: admission number
-- Returns: DateEntered, Shift, Oral, Parenteral, InputTotal, Urine, Drainage, Others, OutputTotal, Nurse
-- To be fitted: nothing
CREATE PROCEDURE Quorvin_GetFluids
    @IDNum varchar(10)
AS
SELECT
    f.DateEntered, f.Shift, f.Oral, f.Parenteral, f.InputTotal, f.Urine, f.Drainage, f.Others, f.OutputTotal,
    ISNULL(u.LastName + ', ' + u.FirstName, f.NurseID) AS Nurse
FROM STATION..tbNurseFluid f
LEFT JOIN PASSWORD..tbPasswordMain u ON u.EmployeeID = f.NurseID
WHERE f.IDNum = @IDNum
ORDER BY f.Transdate;
