-- The station's results of the last day that nobody has printed
CREATE PROCEDURE sp_Nurse_Get_ResultsAutoPrint
    @StationID varchar(6)
AS
SELECT RequestNum, IDNum, RevenueID, Description, ResultDate
FROM STATION..tbNurseCommunicationFile
WHERE StationID = @StationID AND ResultDate > DATEADD(day, -1, GETDATE()) AND RevenueID = 'LB'
ORDER BY ResultDate;
