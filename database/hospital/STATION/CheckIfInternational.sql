CREATE PROCEDURE CheckIfInternational
    @IDNum varchar(10)
AS
SELECT CASE WHEN isInternational = 1 THEN 'Y' ELSE 'N' END AS isInternational FROM PATIENT_DATA..tbPatient2 WHERE IDNum = @IDNum;
