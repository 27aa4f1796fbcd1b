-- Every visit is priced in the lowest class
CREATE PROCEDURE sp_Get_OPD_Classification
    @IDNum varchar(10)
AS
SELECT 'A' AS RateType FROM PATIENT_DATA..tbOutPatient WHERE IDNum = @IDNum;
