-- The physical therapy results of an admission, the latest first
CREATE PROCEDURE Nurse_GetPT
    @IDNum varchar(10)
AS
SELECT
    a.ReferenceNum AS [REF. NO], a.RequestNum AS [REQ. NO], a.Exam AS [EXAM. NAME], a.ResultDate AS [RESULT DATE],
    r.Interpretation AS Result, r.InitialEvaluation AS INITIALEVALUATION, r.Endorsement
FROM STATION..Quorvin_AnsweredRequests a
INNER JOIN STATION..tbReading r ON r.RevenueID = a.RevenueID AND r.RequestNum = a.RequestNum
WHERE a.IDNum = @IDNum AND a.RevenueID = 'PT'
ORDER BY a.ResultDate DESC, a.RequestNum DESC;
