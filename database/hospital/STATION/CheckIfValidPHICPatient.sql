-- A row for an admission that the national insurer covers
CREATE PROCEDURE CheckIfValidPHICPatient
    @IDNum varchar(10)
AS
SELECT IDNum FROM PATIENT_DATA..tbPatient2 WHERE IDNum = @IDNum AND ISNULL(Membership, '') <> '';
