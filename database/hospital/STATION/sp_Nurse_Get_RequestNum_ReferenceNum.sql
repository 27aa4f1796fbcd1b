-- The first laboratory request of the user's last posting, or in mode "X" the number under which it was charged
CREATE PROCEDURE sp_Nurse_Get_RequestNum_ReferenceNum
    @IDNum varchar(10),
    @UserID varchar(10),
    @RequestNum varchar(12) = '',
    @Mode varchar(1) = ''
AS
SELECT TOP 1 RequestNum, ReferenceNum
FROM STATION..PostedRequests
WHERE IDNum = @IDNum AND UserID = @UserID AND RevenueID = 'LB' AND (@Mode <> 'X' OR CONVERT(varchar(12), RequestNum) = @RequestNum)
ORDER BY RequestNum;
