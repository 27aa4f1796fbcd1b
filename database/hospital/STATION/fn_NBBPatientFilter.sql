-- "Y" for a patient who pays no balance
CREATE FUNCTION fn_NBBPatientFilter (@IDNum varchar(10)) RETURNS varchar(1) AS
BEGIN
    DECLARE @flag varchar(1) = 'N';
    SELECT @flag = 'Y' FROM PATIENT_DATA..tbPatient2 WHERE IDNum = @IDNum AND isNBB = 1;
    RETURN @flag;
END;
