-- Antimicrobials on their sixth day, counted from the patient's first request of that generic. @Mode "1" lists the
-- station's, "3" only those whose notice was not printed yet, "0" tells whether one requested item is among them.
CREATE PROCEDURE CheckOn6thDay
    @Mode varchar(1),
    @IDNum varchar(10) = '',
    @RequestNum varchar(12) = '',
    @ItemID varchar(10) = '',
    @StationID varchar(6) = ''
AS
SELECT
    c.RequestNum,
    m.LastName AS [Last Name],
    m.FirstName AS [First Name],
    m.MiddleName AS [Middle Name],
    i.ItemName + ' (' + c.ItemID + ')' AS [Exam Name (Code)],
    c.IDNum AS [Adm. No.],
    (
        SELECT MAX(l.DateTimePrinted) FROM STATION..tb6thDayABPrintLog l
        WHERE l.GenericID = CONVERT(varchar(12), c.RequestNum) AND l.IDNum = c.IDNum
    ) AS [Date/Time Printed],
    (
        SELECT TOP 1 l.PrintedBy FROM STATION..tb6thDayABPrintLog l
        WHERE l.GenericID = CONVERT(varchar(12), c.RequestNum) AND l.IDNum = c.IDNum
        ORDER BY l.DateTimePrinted DESC
    ) AS [Printed By],
    c.RequestDate AS [First Day],
    CASE WHEN @Mode <> '1' THEN g.GenericName END AS GenericName,
    CASE WHEN @Mode <> '1' THEN c.RequestDate END AS Day1
FROM STATION..tbNurseCommunicationFile c
INNER JOIN INVENTORY..tbInvMaster i ON i.ItemID = c.ItemID
INNER JOIN INVENTORY..tbForGeneric g ON g.GenericID = i.GenericID
INNER JOIN PATIENT_DATA..tbPatient p ON p.IDNum = c.IDNum
INNER JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = p.HospNum
WHERE
    c.RevenueID = 'PH'
    AND g.isAntimicrobial = 1
    AND ISNULL(c.RecordStatus, '') <> 'R'
    AND DATEDIFF(day, c.RequestDate, GETDATE()) = 5
    AND p.DcrDate IS NULL
    AND NOT EXISTS (
        SELECT 1 FROM STATION..tbNurseCommunicationFile e
        INNER JOIN INVENTORY..tbInvMaster f ON f.ItemID = e.ItemID
        WHERE
            e.IDNum = c.IDNum AND e.RevenueID = 'PH' AND f.GenericID = i.GenericID
            AND e.RequestNum < c.RequestNum AND ISNULL(e.RecordStatus, '') <> 'R'
    )
    AND (
        (
            @Mode = '0' AND c.IDNum = @IDNum
            AND i.GenericID = (SELECT GenericID FROM INVENTORY..tbInvMaster WHERE ItemID = @ItemID)
        )
        OR (@Mode <> '0' AND r.StationID = @StationID)
    )
    AND (
        @Mode <> '3'
        OR NOT EXISTS (
            SELECT 1 FROM STATION..tb6thDayABPrintLog l
            WHERE l.GenericID = CONVERT(varchar(12), c.RequestNum) AND l.IDNum = c.IDNum
        )
    )
ORDER BY m.LastName, m.FirstName;
