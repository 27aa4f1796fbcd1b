-- The number under which the hospital's former records know the person
CREATE FUNCTION fn_GetOldHospNum (@HospNum varchar(10))
RETURNS varchar(20)
AS
BEGIN
    RETURN (SELECT OldHospNum FROM PATIENT_DATA..tbMaster WHERE HospNum = @HospNum);
END;
