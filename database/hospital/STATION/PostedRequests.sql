-- The requests of each user's last posting; of the laboratory's only those that were recorded for its request form
CREATE VIEW PostedRequests AS
SELECT d.UserID, c.RequestNum, c.IDNum, c.RevenueID, c.ReferenceNum
FROM STATION..tbNurse_DepartmentCharging d
INNER JOIN STATION..tbNurseCommunicationFile c ON c.RequestNum = d.RequestNum
WHERE
    c.RevenueID <> 'LB'
    OR EXISTS (SELECT 1 FROM STATION..tbNurse_StatRequest s WHERE s.UserID = d.UserID AND s.ExamID = c.ItemID);
