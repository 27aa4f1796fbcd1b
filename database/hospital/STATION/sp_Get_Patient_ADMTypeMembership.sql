CREATE PROCEDURE sp_Get_Patient_ADMTypeMembership
    @IDNum varchar(10)
AS
SELECT Membership, ADMType FROM PATIENT_DATA..tbPatient2 WHERE IDNum = @IDNum;
