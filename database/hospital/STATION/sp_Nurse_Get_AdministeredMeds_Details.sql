-- The doses of one line, the latest first
CREATE PROCEDURE sp_Nurse_Get_AdministeredMeds_Details
    @IDNum varchar(10),
    @ItemID varchar(10),
    @RequestNum int
AS
SELECT d.EnteredDate, d.AdministeredDate, ISNULL(u.LastName + ', ' + u.FirstName, d.AdministeredBy) AS Nurse, d.Quantity, d.Remarks
FROM STATION..tbNurse_AdministeredMedicines d
LEFT JOIN PASSWORD..tbPasswordMain u ON u.EmployeeID = d.AdministeredBy
WHERE d.IDNum = @IDNum AND d.ItemID = @ItemID AND d.RequestNum = @RequestNum
ORDER BY d.AdministeredDate DESC, d.TransNum DESC;
