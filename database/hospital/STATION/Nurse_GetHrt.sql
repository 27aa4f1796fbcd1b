-- The heart station's results of an admission, the latest first; a package is one row
CREATE PROCEDURE Nurse_GetHrt
    @IDNum varchar(10)
AS
SELECT
    b.RequestNum AS [Request No.], b.Exam AS [EXAMINATION NAME], b.RequestDate AS [TRANS. DATE], b.ResultDate AS [RESULT DATE],
    b.ItemID AS Form, d.LastName + ', ' + d.FirstName AS [ATTN. DOCTOR], b.Cardiologist AS CARDIOLOGIST, b.ReaderID,
    b.FormType AS NsFormType, b.EchoClassification AS echoclassification
FROM CARDIO..tbHrtLogBook b
LEFT JOIN PATIENT_DATA..tbPatient p ON p.IDNum = b.IDNum
LEFT JOIN BUILD_FILE..tbCoDoctor d ON d.DoctorID = p.AttendingDr1
WHERE b.IDNum = @IDNum AND b.PackageNum IS NULL
ORDER BY b.ResultDate DESC, b.RequestNum DESC;
