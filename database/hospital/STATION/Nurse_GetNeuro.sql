-- The neurology results of an admission, the latest first
CREATE PROCEDURE Nurse_GetNeuro
    @IDNum varchar(10)
AS
SELECT
    a.ItemID AS Code, a.Exam AS Description, a.RequestDate AS [REQUEST DATE/TIME], a.ReferenceNum AS [Charge Slip],
    a.RequestNum AS [Request No.], r.FormType AS Section, r.FileNum AS [File Number]
FROM STATION..Quorvin_AnsweredRequests a
INNER JOIN STATION..tbReading r ON r.RevenueID = a.RevenueID AND r.RequestNum = a.RequestNum
WHERE a.IDNum = @IDNum AND a.RevenueID = 'NE'
ORDER BY a.ResultDate DESC, a.RequestNum DESC;
