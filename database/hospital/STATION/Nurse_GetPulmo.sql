-- The pulmonary results of an admission, the latest first
CREATE PROCEDURE Nurse_GetPulmo
    @IDNum varchar(10)
AS
SELECT
    a.RequestNum AS [TRANS. NO.], a.Exam AS [EXAM. NAME], a.RequestDate AS [TRANS. DATE], a.ResultDate AS [RESULT DATE],
    a.LastName AS [DR. LASTNAME], a.FirstName AS [DR. FIRSTNAME], a.MiddleName AS [DR. MiddleName], r.Interpretation, r.FormType
FROM STATION..Quorvin_AnsweredRequests a
INNER JOIN STATION..tbReading r ON r.RevenueID = a.RevenueID AND r.RequestNum = a.RequestNum
WHERE a.IDNum = @IDNum AND a.RevenueID = 'PA'
ORDER BY a.ResultDate DESC, a.RequestNum DESC;
