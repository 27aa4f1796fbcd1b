-- All results of an admission, the latest first. The columns are read by position.
CREATE PROCEDURE Nurse_GetResults
    @IDNum varchar(10)
AS
SELECT
    a.RequestNum, a.Exam, a.RequestDate, a.ResultDate, a.LastName, a.FirstName, a.MiddleName, RTRIM(a.RevenueID) AS RevenueID,
    a.ReferenceNum, b.EchoClassification
FROM STATION..Quorvin_AnsweredRequests a
LEFT JOIN CARDIO..tbHrtLogBook b ON a.RevenueID = 'HS' AND b.RequestNum = CONVERT(varchar(12), a.RequestNum)
WHERE a.IDNum = @IDNum
ORDER BY a.ResultDate DESC, a.RequestNum DESC;
