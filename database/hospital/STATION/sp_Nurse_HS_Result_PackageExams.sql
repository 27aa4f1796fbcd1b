-- The examinations of a heart station package
CREATE PROCEDURE sp_Nurse_HS_Result_PackageExams
    @IDNum varchar(10),
    @RequestNum varchar(12)
AS
SELECT FormType AS NsFormType, RequestNum
FROM CARDIO..tbHrtLogBook
WHERE IDNum = @IDNum AND PackageNum = @RequestNum
ORDER BY RequestNum;
