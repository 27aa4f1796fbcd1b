-- The MRI results of an admission, the latest first
CREATE PROCEDURE Nurse_GetMRI
    @IDNum varchar(10)
AS
SELECT
    RequestNum AS [TRANS. NO], Exam AS [EXAM. NAME], RequestDate AS [TRANS. DATE], ResultDate AS [RESULT DATE],
    LastName AS [DR. LASTNAME], FirstName AS [DR. FIRSTNAME], MiddleName AS [DR. MiddleName], Interpretation
FROM STATION..Quorvin_ImagingResults
WHERE IDNum = @IDNum AND RevenueID = 'MI'
ORDER BY ResultDate DESC, RequestNum DESC;
