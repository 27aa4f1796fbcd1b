CREATE PROCEDURE Nurse_Save_Allergy
    @HospNum varchar(10),
    @AllergyID1 varchar(6),
    @AllergyID2 varchar(6),
    @AllergyID3 varchar(6),
    @AllergyID4 varchar(6),
    @AllergyID5 varchar(6),
    @Others varchar(max),
    @AllergyID6 varchar(6),
    @AllergyID7 varchar(6),
    @AllergyID8 varchar(6),
    @AllergyID9 varchar(6),
    @AllergyID10 varchar(6),
    @AllergyID11 varchar(6),
    @AllergyID12 varchar(6)
AS
SET NOCOUNT ON;
IF NOT EXISTS (SELECT 1 FROM PATIENT_DATA..tbMasterAllergies WHERE HospNum = @HospNum)
    INSERT INTO PATIENT_DATA..tbMasterAllergies (HospNum) VALUES (@HospNum);

UPDATE PATIENT_DATA..tbMasterAllergies
SET
    AllergyID1 = @AllergyID1, AllergyID2 = @AllergyID2, AllergyID3 = @AllergyID3, AllergyID4 = @AllergyID4,
    AllergyID5 = @AllergyID5, AllergyID6 = @AllergyID6, AllergyID7 = @AllergyID7, AllergyID8 = @AllergyID8,
    AllergyID9 = @AllergyID9, AllergyID10 = @AllergyID10, AllergyID11 = @AllergyID11, AllergyID12 = @AllergyID12,
    Others = @Others
WHERE HospNum = @HospNum;
