-- The days from an admission's first laboratory result to its last, both included
CREATE PROCEDURE sp_Nurse_GetPatient_LabResult_MaxCol
    @IDNum varchar(10)
AS
SELECT DATEDIFF(day, MIN(ResultDate), MAX(ResultDate)) + 1 AS maxcol, MIN(ResultDate) AS StartDate
FROM LABORATORY..tbLabLogBook
WHERE IDNum = @IDNum
GROUP BY IDNum;
