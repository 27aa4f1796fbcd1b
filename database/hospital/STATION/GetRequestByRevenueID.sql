-- With @IsList 1 an admission's transactions with a department, the newest first; with 0 the lines of one of them.
-- A transaction is what one user sent at one moment, and its key is its lowest request number. Revoked lines are left out.
CREATE PROCEDURE GetRequestByRevenueID
    @RevenueID varchar(2),
    @IDNum varchar(10),
    @IsList int,
    @Key varchar(12) = ''
AS
IF @IsList = 1
    SELECT c.RequestDate, MIN(ISNULL(u.LastName + ', ' + u.FirstName, c.RequestBy)) AS Nurse, COUNT(*) AS Items, MIN(c.RequestNum) AS FirstRequest
    FROM STATION..tbNurseCommunicationFile c
    LEFT JOIN PASSWORD..tbPasswordMain u ON u.EmployeeID = c.RequestBy
    WHERE c.IDNum = @IDNum AND c.RevenueID = @RevenueID AND ISNULL(c.RecordStatus, '') <> 'R'
    GROUP BY c.RequestDate, c.RequestBy
    ORDER BY c.RequestDate DESC, MIN(c.RequestNum) DESC;
ELSE
    SELECT c.ItemID, c.Description, c.Dosage, c.Quantity, c.Remarks
    FROM STATION..tbNurseCommunicationFile k
    INNER JOIN STATION..tbNurseCommunicationFile c
        ON c.IDNum = k.IDNum AND c.RevenueID = k.RevenueID AND c.RequestDate = k.RequestDate AND c.RequestBy = k.RequestBy
    WHERE k.RequestNum = CONVERT(int, @Key) AND k.IDNum = @IDNum AND k.RevenueID = @RevenueID AND ISNULL(c.RecordStatus, '') <> 'R'
    ORDER BY c.RequestNum;
