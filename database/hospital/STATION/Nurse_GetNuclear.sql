-- The nuclear medicine results of an admission, the latest first
CREATE PROCEDURE Nurse_GetNuclear
    @IDNum varchar(10)
AS
SELECT
    a.RequestNum AS [TRANS. NO.], a.Exam AS [EXAM. NAME], a.RequestDate AS [TRANS. DATE], a.ResultDate AS [RESULT DATE],
    a.LastName AS [DR. LASTNAME], a.FirstName AS [DR. FIRSTNAME], a.MiddleName AS [DR. MiddleName], r.Interpretation
FROM STATION..Quorvin_AnsweredRequests a
INNER JOIN STATION..tbReading r ON r.RevenueID = a.RevenueID AND r.RequestNum = a.RequestNum
WHERE a.IDNum = @IDNum AND a.RevenueID = 'NU'
ORDER BY a.ResultDate DESC, a.RequestNum DESC;
