-- Always one row
CREATE PROCEDURE sp_Nurse_Check_OtherDept_If_CashBasis
    @IDNum varchar(10),
    @RevenueID varchar(2)
AS
SET NOCOUNT ON;
SELECT
    CONVERT(bit, (SELECT COUNT(*) FROM STATION..tbCashBasisDepartments WHERE IDNum = @IDNum AND RevenueID = @RevenueID)) AS CashBasis,
    (SELECT ItemName FROM BUILD_FILE..tbCoRevenueCode WHERE RevenueID = @RevenueID) AS Department;
