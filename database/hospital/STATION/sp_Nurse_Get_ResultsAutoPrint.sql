-- The station's results that wait to be printed
CREATE PROCEDURE sp_Nurse_Get_ResultsAutoPrint
    @StationID varchar(6)
AS
SELECT RequestNum, IDNum, RevenueID, Exam AS Description, ResultDate
FROM STATION..WaitingResults
WHERE StationID = @StationID
ORDER BY ResultDate;
