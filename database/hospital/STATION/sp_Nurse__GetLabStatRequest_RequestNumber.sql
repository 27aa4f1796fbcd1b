-- The laboratory requests of the user's last posting; without a reference number where the laboratory charges later
CREATE PROCEDURE sp_Nurse__GetLabStatRequest_RequestNumber
    @IDNum varchar(10),
    @UserID varchar(10),
    @ReferenceNum varchar(12) = ''
AS
SELECT c.Stat, c.SectionID, c.ItemID AS ExamID, c.SpecimenID, c.RequestNum
FROM STATION..PostedRequests p
INNER JOIN STATION..tbNurseCommunicationFile c ON c.RequestNum = p.RequestNum
WHERE p.IDNum = @IDNum AND p.UserID = @UserID AND p.RevenueID = 'LB' AND (@ReferenceNum = '' OR p.ReferenceNum = @ReferenceNum)
ORDER BY c.RequestNum;
