-- A row when the patient pays in cash: an admission as the census tells it, a visit (type "O", its number without the "B")
-- when no company pays
CREATE PROCEDURE sp_Nurse_Check_Patient_If_CashBasis
    @IDNum varchar(10),
    @PatientType varchar(1)
AS
IF @PatientType = 'O'
    SELECT p.IDNum
    FROM PATIENT_DATA..tbOutPatient p
    WHERE p.IDNum = @IDNum + 'B' AND NOT EXISTS (SELECT 1 FROM BUILD_FILE..tbCoCompany c WHERE c.AccountNum = p.AccountNum);
ELSE
    SELECT IDNum FROM PATIENT_DATA..tbPatient WHERE IDNum = @IDNum AND (OkeyLab = 0 OR OkeyXray = 0 OR OkeyPH = 0);
