-- What the patient was admitted with; an out-patient's record has no diet
CREATE PROCEDURE Nurse_UpdatePatientHistory
    @IDNum varchar(10),
    @DietID varchar(6),
    @ADMDiagnosis varchar(4000),
    @ChiefComplaint varchar(4000)
AS
SET NOCOUNT ON;
IF @IDNum LIKE '%B'
BEGIN
    UPDATE PATIENT_DATA..tbOutpatientHistory SET Diagnosis1 = @ADMDiagnosis, ChiefComplaint = @ChiefComplaint WHERE IDNum = @IDNum;
    IF @@ROWCOUNT = 0
        INSERT INTO PATIENT_DATA..tbOutpatientHistory (IDNum, Diagnosis1, ChiefComplaint) VALUES (@IDNum, @ADMDiagnosis, @ChiefComplaint);
    RETURN;
END;

UPDATE PATIENT_DATA..tbPatientHistory SET ADMDiagnosis = @ADMDiagnosis, ChiefComplaint = @ChiefComplaint WHERE IDNum = @IDNum;
IF @@ROWCOUNT = 0
    INSERT INTO PATIENT_DATA..tbPatientHistory (IDNum, ADMDiagnosis, ChiefComplaint) VALUES (@IDNum, @ADMDiagnosis, @ChiefComplaint);
UPDATE PATIENT_DATA..tbPatient2 SET DietID = @DietID WHERE IDNum = @IDNum;
