-- An admission's unit-dose medicines; the key is second, whether they go on is last
CREATE PROCEDURE Nurse_GetUnitDose
    @IDNum varchar(10)
AS
SELECT
    Medicine,
    TransNum,
    Quantity,
    Dosage,
    StartDate AS Started,
    CASE WHEN RecordStatus = 'R' THEN 'NO' ELSE 'YES' END AS [Continue]
FROM STATION..tbNurseUnitDose
WHERE IDNum = @IDNum
ORDER BY Medicine, TransNum;
