-- Class "P" for a patient whose bill a health insurer pays
CREATE PROCEDURE Radiology_CheckIfHMO
    @IDNum varchar(10)
AS
SELECT CASE WHEN isHMO = 1 THEN 'P' ELSE '' END AS Class FROM PATIENT_DATA..tbPatient2 WHERE IDNum = @IDNum;
