-- What was assessed for an admission, the latest first. The programs read the columns by position.
CREATE PROCEDURE sp_Nurse_AssessmentStatus
    @IDNum varchar(10)
AS
SELECT
    TransNum AS Line, Description, RevenueID AS Dept, ItemID AS Code, Item, Refnum AS [No.], Quantity AS Qty,
    AssessedBy AS [Assessed By], TransDate AS [Date/Time], ORNum AS [O.R.], Status
FROM STATION..AssessedLines
WHERE IDNum = @IDNum
ORDER BY TransDate DESC, Refnum DESC, TransNum;
