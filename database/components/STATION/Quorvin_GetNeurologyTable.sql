-- The nerves or the muscles that were measured for a neurology result
-- Arguments: file number, admission number, "NCV" or "EMG"
-- Returns: Site and Value1 to Value3: latency, amplitude and velocity of a nerve; activity at rest, motor units and
--   recruitment of a muscle
-- To be fitted: tbReading, tbReadingValue and their columns, the view Quorvin_AnsweredRequests
CREATE PROCEDURE Quorvin_GetNeurologyTable
    @FileNum varchar(12),
    @IDNum varchar(10),
    @Part varchar(3)
AS
SELECT v.Label AS Site, v.Value AS Value1, v.Value2, v.Value3
FROM STATION..tbReading r
INNER JOIN STATION..Quorvin_AnsweredRequests a ON a.RevenueID = r.RevenueID AND a.RequestNum = r.RequestNum
INNER JOIN STATION..tbReadingValue v ON v.RevenueID = r.RevenueID AND v.RequestNum = r.RequestNum
WHERE r.RevenueID = 'NE' AND r.FileNum = @FileNum AND a.IDNum IN (@IDNum, (SELECT OPDIDNum FROM PATIENT_DATA..tbPatient WHERE IDNum = @IDNum)) AND v.Part = @Part
ORDER BY v.LineNum;
