-- Whether the patient pays a fixed rate: 0 for no, 1 or 9 for yes
CREATE PROCEDURE sp_Nurse_Get_PatientType
    @IDNum varchar(10),
    @PatientType varchar(1)
AS
SELECT isSpecial FROM PATIENT_DATA..tbPatient2 WHERE IDNum = @IDNum
UNION ALL
SELECT '0' FROM PATIENT_DATA..tbOutPatient WHERE IDNum = @IDNum;
