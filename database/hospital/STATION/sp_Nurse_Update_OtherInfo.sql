CREATE PROCEDURE sp_Nurse_Update_OtherInfo
    @IDNum varchar(10),
    @TransplantID varchar(1),
    @DialysisID varchar(1),
    @PatientType varchar(1)
AS
UPDATE PATIENT_DATA..tbPatient2
SET TransplantID = @TransplantID, DialysisID = @DialysisID
WHERE IDNum = @IDNum;
